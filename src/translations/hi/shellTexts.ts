/*
 * Maps three English shell messages to Hindi: the tagline, sign-out progress and a page load
 * failure.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'आपका सारा AI काम एक ही जगह',
  'Signing out…': 'साइन आउट हो रहा है…',
  'Couldn’t load this page': 'यह पेज लोड नहीं हो सका',
} satisfies Translation<typeof shellTexts>;
