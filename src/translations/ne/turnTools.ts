import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'सोच्दै छ',
  working: 'काम हुँदै छ',
  count: (count) => `${count} चरण`,
  thought: 'सोचविचार',
  showThinking: 'सोचविचार देखाउनुहोस्',
  showAllThinking: 'पूरै सोचविचार देखाउनुहोस्',
  showLess: 'कम देखाउनुहोस्',
} satisfies Translation<typeof getTurnToolsCopy>;
