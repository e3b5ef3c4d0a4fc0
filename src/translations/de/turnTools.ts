/*
 * German labels for the thinking and working steps of a turn, with a function that picks the
 * singular or plural for the step count.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'Denkt nach',
  working: 'Arbeitet',
  // 1 gives '1 Schritt', while 0 and 4 give '0 Schritte' and '4 Schritte'.
  count: (count) => `${count} ${count === 1 ? 'Schritt' : 'Schritte'}`,
  thought: 'nachgedacht',
  showThinking: 'Gedankengang anzeigen',
  showAllThinking: 'Ganzen Gedankengang anzeigen',
  showLess: 'Weniger anzeigen',
} satisfies Translation<typeof getTurnToolsCopy>;
