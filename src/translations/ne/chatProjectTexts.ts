/*
 * Translates phrases about projects attached to a chat into Nepali, keyed by the English text. The
 * word मुख्य stands for "Primary" in each phrase that uses it, so change it in all of them
 * together.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/library/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'यो च्याटका प्रोजेक्ट',
  Primary: 'मुख्य',
  'Untitled project': 'नाम नभएको प्रोजेक्ट',
  'Primary project · tap to open': 'मुख्य प्रोजेक्ट · खोल्न ट्याप गर्नुहोस्',
  'Tap to open': 'खोल्न ट्याप गर्नुहोस्',
  'Visit site': 'साइट हेर्नुहोस्',
  'Attach a project': 'प्रोजेक्ट जोड्नुहोस्',
  'Manage projects': 'प्रोजेक्ट व्यवस्थापन',
  'Primary, detach, files': 'मुख्य, छुट्याउने, फाइल',
} satisfies Translation<typeof chatProjectTexts>;
