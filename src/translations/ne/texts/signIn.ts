/*
 * Translates the human check shown at sign-in and the label that dismisses it.
 */
import type hindi from '@/translations/hi/texts/signIn';

const texts: Record<keyof typeof hindi, string> = {
  "Quick check that you're human": 'तपाईं मानिस नै हुनुहुन्छ भन्ने सानो जाँच',
  'Dismiss verification': 'जाँच बन्द गर्नुहोस्',
};

export default texts;
