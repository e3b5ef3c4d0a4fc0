/*
 * German wording for a human-verification prompt and the control that closes it.
 */
import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Each key is the full English sentence; the first needs double quotes because it contains an
 * apostrophe.
 */
export default {
  "Quick check that you're human": 'Kurze Prüfung, ob du ein Mensch bist',
  'Dismiss verification': 'Prüfung schließen',
} satisfies Translation<typeof authTexts>;
