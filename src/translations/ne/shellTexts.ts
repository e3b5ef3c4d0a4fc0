import type { Translation } from '@/i18n/copy';
import type { shellTexts } from '@/shell/shellTexts.copy';

export default {
  'This screen isn’t built yet.': 'यो स्क्रिन अझै तयार भएको छैन।',
  'All your AI work in one place': 'तपाईंको सबै AI काम एकै ठाउँमा',
} satisfies Translation<typeof shellTexts>;
