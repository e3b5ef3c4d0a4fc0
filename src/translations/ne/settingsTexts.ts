import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

export default {
  Language: 'भाषा',
  'Colour theme': 'रङ थिम',
  Appearance: 'रूप',
  Automatic: 'स्वचालित',
  Light: 'उज्यालो',
  Dark: 'अँध्यारो',
  'Text size': 'अक्षरको आकार',
  Compact: 'सानो',
  Standard: 'सामान्य',
  Large: 'ठूलो',
  'Signed-in devices': 'साइन इन गरिएका यन्त्रहरू',
  'Sign out': 'साइन आउट गर्नुहोस्',
  'Failed to update language': 'भाषा परिवर्तन गर्न सकिएन',
} satisfies Translation<typeof settingsTexts>;
