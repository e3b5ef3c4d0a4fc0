import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'सोच रहा है',
  working: 'काम चल रहा है',
  count: (count) => `${count} चरण`,
  thought: 'सोच-विचार',
  showThinking: 'सोच-विचार दिखाएँ',
  showAllThinking: 'पूरा सोच-विचार दिखाएँ',
  showLess: 'कम दिखाएँ',
} satisfies Translation<typeof getTurnToolsCopy>;
