import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

export default {
  Language: 'भाषा',
  'Colour theme': 'रंग थीम',
  Appearance: 'रूप',
  Automatic: 'अपने आप',
  Light: 'हल्का',
  Dark: 'गहरा',
  'Text size': 'अक्षरों का आकार',
  Compact: 'छोटा',
  Standard: 'सामान्य',
  Large: 'बड़ा',
  'Signed-in devices': 'साइन इन किए हुए डिवाइस',
  'Sign out': 'साइन आउट करें',
  'Failed to update language': 'भाषा बदली नहीं जा सकी',
} satisfies Translation<typeof settingsTexts>;
