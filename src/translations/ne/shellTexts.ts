/*
 * Translates three general app texts, keyed by the English wording including its curly apostrophe
 * and ellipsis.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'तपाईंको सबै AI काम एकै ठाउँमा',
  'Signing out…': 'साइन आउट हुँदै छ…',
  'Couldn’t load this page': 'यो पेज लोड गर्न सकिएन',
} satisfies Translation<typeof shellTexts>;
