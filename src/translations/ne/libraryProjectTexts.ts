/*
 * Translates the project screens into Nepali: listing and searching projects, previewing files,
 * renaming, copying, and attaching projects to a chat or detaching them. The full English text
 * serves as the key, which is why long sentences appear on the left. Failure messages make up a
 * large share, and they separate an action that failed from one whose result could not be
 * confirmed, because the user's next step can differ. One entry also uses the shared Nepali name
 * of the media library, read from MEDIA_LIBRARY_NAMES.
 */
import type { Translation } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * Resolved once at module load, ahead of the object that uses it. It feeds the message about a
 * file too large to preview, where बाट (“from”) is attached directly to the name. Renaming the
 * library in MEDIA_LIBRARY_NAMES therefore changes that message without an edit here, although its
 * English key stays fixed.
 */
const name = MEDIA_LIBRARY_NAMES.ne;

/**
 * Keys must stay identical to the English source, down to the ellipsis: “Search projects and
 * files…” and “Search projects and files” are separate entries. “{{p0}} file” and “{{p0}} files”
 * are separate too, though both become “{{p0}} फाइल”, since the Nepali noun doesn't change after a
 * number: 1 and 4 give “1 फाइल” and “4 फाइल”. {{p0}} has to remain in the value or the count
 * disappears. The project name message states its bounds, 1–120 characters, in both key and value,
 * so a new limit must change the two together.
 */
export default {
  Projects: 'प्रोजेक्टहरू',
  'See all': 'सबै हेर्नुहोस्',
  'See all projects': 'सबै प्रोजेक्ट हेर्नुहोस्',
  'Saved assets': 'सेभ गरिएका एसेट',
  'Show more': 'थप देखाउनुहोस्',
  'Load more': 'थप लोड गर्नुहोस्',
  Retry: 'फेरि प्रयास गर्नुहोस्',
  Cancel: 'रद्द गर्नुहोस्',
  'No matching projects': 'मिल्ने प्रोजेक्ट भेटिएन',
  'Your projects will appear here': 'तपाईंका प्रोजेक्ट यहाँ देखिनेछन्',
  'Untitled project': 'नाम नभएको प्रोजेक्ट',
  '{{p0}} file': '{{p0}} फाइल',
  '{{p0}} files': '{{p0}} फाइल',
  'Tap to preview files': 'फाइल हेर्न ट्याप गर्नुहोस्',
  'Open project': 'प्रोजेक्ट खोल्नुहोस्',
  'Preview files': 'फाइल हेर्नुहोस्',
  'Visit site': 'साइट हेर्नुहोस्',
  Attach: 'जोड्नुहोस्',
  Attached: 'जोडिएको',
  'More options': 'थप विकल्प',
  'Open latest chat': 'पछिल्लो च्याट खोल्नुहोस्',
  'New chat with this project': 'यो प्रोजेक्टसँग नयाँ च्याट',
  'Edits stay shared with its other chats.': 'परिवर्तन यसका अरू च्याटमा पनि देखिन्छन्।',
  'Start a chat with this project': 'यो प्रोजेक्टसँग च्याट सुरु गर्नुहोस्',
  Files: 'फाइलहरू',
  'Rename project': 'प्रोजेक्टको नाम फेर्नुहोस्',
  'Project name': 'प्रोजेक्टको नाम',
  'Save name': 'नाम सेभ गर्नुहोस्',
  'Make a copy': 'प्रतिलिपि बनाउनुहोस्',
  'Create an independent copy. Edits to either project stay separate.':
    'छुट्टै प्रतिलिपि बनाउनुहोस्। एउटा प्रोजेक्टका परिवर्तन अर्कोमा जाँदैनन्।',
  'Reload project': 'प्रोजेक्ट फेरि लोड गर्नुहोस्',
  'Copying…': 'प्रतिलिपि बन्दै छ…',
  'Retry copy': 'फेरि प्रतिलिपि बनाउनुहोस्',
  'Create copy': 'प्रतिलिपि तयार गर्नुहोस्',
  'Attach a project': 'प्रोजेक्ट जोड्नुहोस्',
  'Search projects and files…': 'प्रोजेक्ट र फाइल खोज्नुहोस्…',
  'Search projects and files': 'प्रोजेक्ट र फाइल खोज्नुहोस्',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'यो च्याटमा ल्याउन प्रोजेक्ट छान्नुहोस्। यसका फाइल अरू च्याटसँग साझा नै रहन्छन्।',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'प्रोजेक्ट खोल्न त्यसमा ट्याप गर्नुहोस्। फाइल, नयाँ च्याट, नाम फेर्ने लगायतका लागि ⋯ थिच्नुहोस्।',
  'Projects in this chat': 'यो च्याटका प्रोजेक्ट',
  'Attached to this chat': 'यो च्याटमा जोडिएका',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'अर्को नछानेसम्म नयाँ काम मुख्य प्रोजेक्टमा हुन्छ। छुट्याउँदा पनि फाइल रहिरहन्छन्।',
  'Reload projects': 'प्रोजेक्टहरू फेरि लोड गर्नुहोस्',
  'No projects attached yet.': 'अहिलेसम्म कुनै प्रोजेक्ट जोडिएको छैन।',
  Open: 'खोल्नुहोस्',
  'Primary project': 'मुख्य प्रोजेक्ट',
  'Make primary': 'मुख्य बनाउनुहोस्',
  Detach: 'छुट्याउनुहोस्',
  'Project files': 'प्रोजेक्टका फाइल',
  'New chat': 'नयाँ च्याट',
  'All files': 'सबै फाइल',
  'Search project files': 'प्रोजेक्टका फाइल खोज्नुहोस्',
  'Search filenames or folders…': 'फाइल वा फोल्डरको नाम खोज्नुहोस्…',
  'Show source': 'सोर्स देखाउनुहोस्',
  'Show preview': 'झलक देखाउनुहोस्',
  'Open file': 'फाइल खोल्नुहोस्',
  'No matching files.': 'मिल्ने फाइल भेटिएन।',
  'No files yet.': 'अहिलेसम्म कुनै फाइल छैन।',
  'Please sign in again.': 'कृपया फेरि साइन इन गर्नुहोस्।',
  'Projects could not be loaded. Please retry.': 'प्रोजेक्ट लोड हुन सकेनन्। कृपया फेरि प्रयास गर्नुहोस्।',
  'Attached projects could not be loaded. Please retry.':
    'जोडिएका प्रोजेक्ट लोड हुन सकेनन्। कृपया फेरि प्रयास गर्नुहोस्।',
  'Project files could not be loaded. Please retry.': 'प्रोजेक्टका फाइल लोड हुन सकेनन्। कृपया फेरि प्रयास गर्नुहोस्।',
  'This file could not be opened. Please retry.': 'यो फाइल खोल्न सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  'This file is too large to preview. Download it from the web Library.': `यो फाइल झलकका लागि धेरै ठूलो छ। वेबमा ${name}बाट डाउनलोड गर्नुहोस्।`,
  'The chat could not be opened. Please retry.': 'च्याट खोल्न सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  'The new chat could not be opened.': 'नयाँ च्याट खोल्न सकिएन।',
  'The site could not be opened. Please retry.': 'साइट खोल्न सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  'Site status could not be loaded.': 'साइटको स्थिति लोड हुन सकेन।',
  'This project changed. Cancel and reload the list before trying again.':
    'यो प्रोजेक्ट बदलिएको छ। फेरि प्रयास गर्नुअघि रद्द गरी सूची फेरि लोड गर्नुहोस्।',
  'Enter a project name of 1–120 characters.': '1–120 अक्षरको प्रोजेक्ट नाम लेख्नुहोस्।',
  'Reload this project before renaming it.': 'नाम फेर्नुअघि यो प्रोजेक्ट फेरि लोड गर्नुहोस्।',
  'The project could not be renamed. Please retry.': 'प्रोजेक्टको नाम फेर्न सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  'The saved name could not be confirmed. Reload the list.': 'नाम सेभ भएको पुष्टि हुन सकेन। सूची फेरि लोड गर्नुहोस्।',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'प्रोजेक्ट जोड्न सकिएन। अहिलेको जवाफ सकिएपछि फेरि प्रयास गर्नुहोस्।',
  'The project attachment could not be confirmed. Please retry.':
    'प्रोजेक्ट जोडिएको पुष्टि हुन सकेन। कृपया फेरि प्रयास गर्नुहोस्।',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'प्रोजेक्ट अपडेट हुन सकेन। अहिलेको जवाफ सकिएपछि फेरि प्रयास गर्नुहोस्।',
  'The project change could not be confirmed. Please reload.':
    'प्रोजेक्टको परिवर्तन पुष्टि हुन सकेन। कृपया फेरि लोड गर्नुहोस्।',
  'Reload this project before making a copy.': 'प्रतिलिपि बनाउनुअघि यो प्रोजेक्ट फेरि लोड गर्नुहोस्।',
  'This project changed. Reload it before making a copy.':
    'यो प्रोजेक्ट बदलिएको छ। प्रतिलिपि बनाउनुअघि फेरि लोड गर्नुहोस्।',
  'The copy could not be confirmed. Retry the same copy.':
    'प्रतिलिपि बनेको पुष्टि हुन सकेन। यही प्रतिलिपि फेरि प्रयास गर्नुहोस्।',
} satisfies Translation<typeof libraryProjectTexts>;
