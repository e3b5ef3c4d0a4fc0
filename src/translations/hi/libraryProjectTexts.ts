/*
 * Translates the project library's messages into Hindi, using the English sentence itself as the
 * key. The entries cover browsing, previewing files, attaching projects to a chat, renaming,
 * copying, and the errors each of these can end in. Numbered `{{p0}}` markers stay in the values
 * as plain text and are not filled in here. One message also needs the library's own name, which
 * is read from the shared feature names before the object is built.
 */
import type { Translation } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';
import type { libraryProjectTexts } from '@/library/libraryProjectTexts.copy';

/**
 * Read once when the module loads and spliced into the message about files too large to preview.
 * Taking it from the shared table keeps that sentence in step with the library title, which uses
 * the same `hi` entry, so a renamed feature needs no edit in the sentence. The splice uses a
 * backtick template, whereas the `{{p0}}` entries are ordinary strings whose markers must survive
 * as written.
 */
const name = MEDIA_LIBRARY_NAMES.hi;

/**
 * Keys are matched by their exact text, including the single-character ellipsis in 'Copying…' and
 * the en dash in '1–120', so a change to the English source wording needs the same change here.
 * Singular and plural are separate keys because Hindi differs too: with 1 the pattern gives "1
 * फ़ाइल", with 3 it gives "3 फ़ाइलें". Keep "could not be confirmed" distinct from "could not be
 * done": the first leaves the outcome unknown, so its text asks for a reload or a retry of the
 * same action instead of declaring failure.
 */
export default {
  Projects: 'प्रोजेक्ट',
  'See all': 'सभी देखें',
  'See all projects': 'सभी प्रोजेक्ट देखें',
  'Saved assets': 'सेव किए गए एसेट',
  'Show more': 'और दिखाएँ',
  'Load more': 'और लोड करें',
  Retry: 'फिर कोशिश करें',
  Cancel: 'रद्द करें',
  'No matching projects': 'कोई मिलता-जुलता प्रोजेक्ट नहीं',
  'Your projects will appear here': 'आपके प्रोजेक्ट यहाँ दिखेंगे',
  'Untitled project': 'बिना नाम का प्रोजेक्ट',
  '{{p0}} file': '{{p0}} फ़ाइल',
  '{{p0}} files': '{{p0}} फ़ाइलें',
  'Tap to preview files': 'फ़ाइलें देखने के लिए टैप करें',
  'Open project': 'प्रोजेक्ट खोलें',
  'Preview files': 'फ़ाइलें देखें',
  'Visit site': 'साइट देखें',
  Attach: 'जोड़ें',
  Attached: 'जुड़ा है',
  'More options': 'और विकल्प',
  'Open latest chat': 'सबसे नई चैट खोलें',
  'New chat with this project': 'इस प्रोजेक्ट के साथ नई चैट',
  'Edits stay shared with its other chats.': 'बदलाव इसकी दूसरी चैट में भी दिखेंगे।',
  'Start a chat with this project': 'इस प्रोजेक्ट के साथ चैट शुरू करें',
  Files: 'फ़ाइलें',
  'Rename project': 'प्रोजेक्ट का नाम बदलें',
  'Project name': 'प्रोजेक्ट का नाम',
  'Save name': 'नाम सेव करें',
  'Make a copy': 'कॉपी बनाएँ',
  'Create an independent copy. Edits to either project stay separate.':
    'एक अलग कॉपी बनाएँ। एक प्रोजेक्ट के बदलाव दूसरे में नहीं जाएँगे।',
  'Reload project': 'प्रोजेक्ट फिर लोड करें',
  'Copying…': 'कॉपी बन रही है…',
  'Retry copy': 'फिर से कॉपी करें',
  'Create copy': 'कॉपी तैयार करें',
  'Attach a project': 'प्रोजेक्ट जोड़ें',
  'Search projects and files…': 'प्रोजेक्ट और फ़ाइलें खोजें…',
  'Search projects and files': 'प्रोजेक्ट और फ़ाइलें खोजें',
  'Pick a project to bring into this chat. Its files stay shared with its other chats.':
    'इस चैट में लाने के लिए प्रोजेक्ट चुनें। इसकी फ़ाइलें इसकी दूसरी चैट के साथ शेयर रहेंगी।',
  'Tap a project to open it. Use ⋯ for files, a new chat, renaming and more.':
    'प्रोजेक्ट खोलने के लिए उस पर टैप करें। फ़ाइलों, नई चैट, नाम बदलने वगैरह के लिए ⋯ दबाएँ।',
  'Projects in this chat': 'इस चैट के प्रोजेक्ट',
  'Attached to this chat': 'इस चैट से जुड़े',
  'New work uses the primary project unless you choose another. Detaching keeps its files.':
    'जब तक आप दूसरा न चुनें, नया काम मुख्य प्रोजेक्ट में होता है। अलग करने पर भी फ़ाइलें बनी रहती हैं।',
  'Reload projects': 'प्रोजेक्ट फिर लोड करें',
  'No projects attached yet.': 'अभी कोई प्रोजेक्ट नहीं जुड़ा है।',
  Open: 'खोलें',
  'Primary project': 'मुख्य प्रोजेक्ट',
  'Make primary': 'मुख्य बनाएँ',
  Detach: 'अलग करें',
  'Project files': 'प्रोजेक्ट की फ़ाइलें',
  'New chat': 'नई चैट',
  'All files': 'सभी फ़ाइलें',
  'Search project files': 'प्रोजेक्ट की फ़ाइलें खोजें',
  'Search filenames or folders…': 'फ़ाइल या फ़ोल्डर का नाम खोजें…',
  'Show source': 'सोर्स दिखाएँ',
  'Show preview': 'झलक दिखाएँ',
  'Open file': 'फ़ाइल खोलें',
  'No matching files.': 'कोई मिलती-जुलती फ़ाइल नहीं।',
  'No files yet.': 'अभी कोई फ़ाइल नहीं।',
  'Please sign in again.': 'कृपया फिर से साइन इन करें।',
  'Projects could not be loaded. Please retry.': 'प्रोजेक्ट लोड नहीं हो सके। कृपया फिर कोशिश करें।',
  'Attached projects could not be loaded. Please retry.': 'जुड़े हुए प्रोजेक्ट लोड नहीं हो सके। कृपया फिर कोशिश करें।',
  'Project files could not be loaded. Please retry.': 'प्रोजेक्ट की फ़ाइलें लोड नहीं हो सकीं। कृपया फिर कोशिश करें।',
  'This file could not be opened. Please retry.': 'यह फ़ाइल नहीं खुल सकी। कृपया फिर कोशिश करें।',
  'This file is too large to preview. Download it from the web Library.': `यह फ़ाइल झलक के लिए बहुत बड़ी है। इसे वेब पर ${name} से डाउनलोड करें।`,
  'The chat could not be opened. Please retry.': 'चैट नहीं खुल सकी। कृपया फिर कोशिश करें।',
  'The new chat could not be opened.': 'नई चैट नहीं खुल सकी।',
  'The site could not be opened. Please retry.': 'साइट नहीं खुल सकी। कृपया फिर कोशिश करें।',
  'Site status could not be loaded.': 'साइट की स्थिति लोड नहीं हो सकी।',
  'This project changed. Cancel and reload the list before trying again.':
    'यह प्रोजेक्ट बदल गया है। फिर कोशिश करने से पहले रद्द करें और सूची दोबारा लोड करें।',
  'Enter a project name of 1–120 characters.': '1–120 अक्षरों का प्रोजेक्ट नाम लिखें।',
  'Reload this project before renaming it.': 'नाम बदलने से पहले यह प्रोजेक्ट फिर लोड करें।',
  'The project could not be renamed. Please retry.': 'प्रोजेक्ट का नाम नहीं बदला जा सका। कृपया फिर कोशिश करें।',
  'The saved name could not be confirmed. Reload the list.': 'नाम सेव होने की पुष्टि नहीं हो सकी। सूची फिर लोड करें।',
  'The project could not be attached. Wait for the current response to finish, then retry.':
    'प्रोजेक्ट नहीं जुड़ सका। मौजूदा जवाब पूरा होने दें, फिर कोशिश करें।',
  'The project attachment could not be confirmed. Please retry.':
    'प्रोजेक्ट जुड़ने की पुष्टि नहीं हो सकी। कृपया फिर कोशिश करें।',
  'The project could not be updated. Wait for the current response to finish, then retry.':
    'प्रोजेक्ट अपडेट नहीं हो सका। मौजूदा जवाब पूरा होने दें, फिर कोशिश करें।',
  'The project change could not be confirmed. Please reload.':
    'प्रोजेक्ट में बदलाव की पुष्टि नहीं हो सकी। कृपया फिर लोड करें।',
  'Reload this project before making a copy.': 'कॉपी बनाने से पहले यह प्रोजेक्ट फिर लोड करें।',
  'This project changed. Reload it before making a copy.':
    'यह प्रोजेक्ट बदल गया है। कॉपी बनाने से पहले इसे फिर लोड करें।',
  'The copy could not be confirmed. Retry the same copy.':
    'कॉपी बनने की पुष्टि नहीं हो सकी। यही कॉपी फिर से बनाएँ।',
} satisfies Translation<typeof libraryProjectTexts>;
