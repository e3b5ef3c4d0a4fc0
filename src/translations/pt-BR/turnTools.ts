/*
 * Labels the thinking and tool steps of a turn in Brazilian Portuguese.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'Pensando',
  working: 'Trabalhando',
  // Only exactly 1 takes the singular: 1 gives "1 etapa", 0 gives "0 etapas".
  count: (count) => `${count} ${count === 1 ? 'etapa' : 'etapas'}`,
  thought: 'pensou',
  showThinking: 'Mostrar o raciocínio',
  showAllThinking: 'Mostrar todo o raciocínio',
  showLess: 'Mostrar menos',
} satisfies Translation<typeof getTurnToolsCopy>;
