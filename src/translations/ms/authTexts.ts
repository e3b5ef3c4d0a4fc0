import type { authTexts } from '@/auth/authTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  "Quick check that you're human": 'Semakan ringkas bahawa anda manusia',
  'Dismiss verification': 'Tutup pengesahan',
} satisfies Translation<typeof authTexts>;
