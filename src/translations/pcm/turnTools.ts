/*
 * Nigerian Pidgin wording for the progress of a chat turn: its thinking and working states, step
 * count and reasoning toggles.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'E dey think',
  working: 'E dey work',
  // Exactly 1 takes the singular, so 0 gives "0 steps" and 3 gives "3 steps".
  count: (count) => (count === 1 ? '1 step' : `${count} steps`),
  thought: 'wetin e think',
  showThinking: 'Show wetin e think',
  showAllThinking: 'Show everything wey e think',
  showLess: 'Show small',
} satisfies Translation<typeof getTurnToolsCopy>;
