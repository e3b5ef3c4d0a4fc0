/*
 * Translates canvas and project phrases into Nepali, with the English phrase as key. Editing a key
 * breaks its lookup, even if only a full stop changes. "Local edits" is rendered as edits on this
 * device, which tells users where the unsaved work is.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Project: 'प्रोजेक्ट',
  More: 'थप',
  View: 'दृश्य',
  'Back to document': 'कागजातमा फर्कनुहोस्',
  'Project files & assets': 'प्रोजेक्टका फाइल र एसेट',
  'Local edits are not saved. Review changes': 'यो डिभाइसका सम्पादन सेभ भएका छैनन्। परिवर्तन हेर्नुहोस्',
  'No projects attached yet.': 'अहिलेसम्म कुनै प्रोजेक्ट जोडिएको छैन।',
  'Untitled project': 'नाम नभएको प्रोजेक्ट',
  'Project files could not be loaded. Please retry.': 'प्रोजेक्टका फाइल लोड हुन सकेनन्। कृपया फेरि प्रयास गर्नुहोस्।',
  'Network error': 'नेटवर्क त्रुटि',
} satisfies Translation<typeof canvasTexts>;
