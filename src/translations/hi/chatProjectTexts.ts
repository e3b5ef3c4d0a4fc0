/*
 * Hindi labels for the projects attached to a chat, keyed by the English label. Punctuation inside
 * a key, such as the middle dot in the primary-project hint, is part of the key and has to match
 * chatProjectTexts.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/library/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'इस चैट के प्रोजेक्ट',
  Primary: 'मुख्य',
  'Untitled project': 'बिना नाम का प्रोजेक्ट',
  'Primary project · tap to open': 'मुख्य प्रोजेक्ट · खोलने के लिए टैप करें',
  'Tap to open': 'खोलने के लिए टैप करें',
  'Visit site': 'साइट देखें',
  'Attach a project': 'प्रोजेक्ट जोड़ें',
  'Manage projects': 'प्रोजेक्ट प्रबंधित करें',
  'Primary, detach, files': 'मुख्य, अलग करना, फ़ाइलें',
} satisfies Translation<typeof chatProjectTexts>;
