import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'All your AI work in one place': 'আপনার সব AI কাজ এক জায়গায়',
  'Signing out…': 'সাইন আউট হচ্ছে…',
} satisfies Translation<typeof shellTexts>;
