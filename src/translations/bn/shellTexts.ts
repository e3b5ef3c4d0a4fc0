import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'This screen isn’t built yet.': 'এই স্ক্রিনটি এখনও তৈরি হয়নি।',
  'All your AI work in one place': 'আপনার সব AI কাজ এক জায়গায়',
} satisfies Translation<typeof shellTexts>;
