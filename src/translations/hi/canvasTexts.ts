/*
 * Hindi equivalents for short canvas labels and project-file messages, keyed by the English text.
 * Changing the capitals or punctuation of a key breaks its match with canvasTexts, which satisfies
 * checks at compile time; the Hindi values can be reworded freely.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Project: 'प्रोजेक्ट',
  More: 'और विकल्प',
  View: 'व्यू',
  'Back to document': 'दस्तावेज़ पर लौटें',
  'Project files & assets': 'प्रोजेक्ट की फ़ाइलें और एसेट',
  'Local edits are not saved. Review changes': 'इस डिवाइस के बदलाव सेव नहीं हुए हैं। बदलाव देखें',
  'No projects attached yet.': 'अभी कोई प्रोजेक्ट नहीं जुड़ा है।',
  'Untitled project': 'बिना नाम का प्रोजेक्ट',
  'Project files could not be loaded. Please retry.': 'प्रोजेक्ट की फ़ाइलें लोड नहीं हो सकीं। कृपया फिर कोशिश करें।',
  'Network error': 'नेटवर्क में गड़बड़ी',
} satisfies Translation<typeof canvasTexts>;
