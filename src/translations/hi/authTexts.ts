/*
 * Hindi wording for the human verification prompt, keyed by the English text with its straight
 * apostrophe.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'एक छोटी-सी जाँच कि आप इंसान हैं',
  'Dismiss verification': 'जाँच बंद करें',
} satisfies Translation<typeof authTexts>;
