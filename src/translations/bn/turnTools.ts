import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'ভাবছে',
  working: 'কাজ চলছে',
  count: (count) => `${count}টি ধাপ`,
  thought: 'ভাবনা',
  showThinking: 'ভাবনা দেখান',
  showAllThinking: 'পুরো ভাবনা দেখান',
  showLess: 'কম দেখান',
} satisfies Translation<typeof getTurnToolsCopy>;
