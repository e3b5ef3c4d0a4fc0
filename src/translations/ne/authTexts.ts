/*
 * Translates two human-verification phrases into Nepali, using the exact English phrase as key.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'तपाईं मानिस नै हुनुहुन्छ भन्ने सानो जाँच',
  'Dismiss verification': 'जाँच बन्द गर्नुहोस्',
} satisfies Translation<typeof authTexts>;
