/*
 * Translates the labels of the settings screen into Nepali.
 */
import type hindi from '@/translations/hi/texts/settings';

/**
 * Compact is rendered as सानो, “small”, so that it forms a scale with सामान्य and ठूलो; it would
 * not suit a use unrelated to size.
 */
const texts: Record<keyof typeof hindi, string> = {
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
  'This screen isn’t built yet.': 'यो स्क्रिन अझै तयार भएको छैन।',
};

export default texts;
