/*
 * Maps the shell's English tagline, sign-out progress and page-load failure to Bengali.
 */
import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

/**
 * The tagline is also translated in texts/shell.ts; change both together.
 */
export default {
  'All your AI work in one place': 'আপনার সব AI কাজ এক জায়গায়',
  'Signing out…': 'সাইন আউট হচ্ছে…',
  'Couldn’t load this page': 'এই পেজটি লোড করা যায়নি',
} satisfies Translation<typeof shellTexts>;
