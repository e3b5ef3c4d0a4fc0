/*
 * Spanish labels for the collapsible list of thinking and working steps in a turn.
 */
import type { getTurnToolsCopy } from '@/chat/activity/turnTools.copy';
import type { Translation } from '@/i18n/copy';

export default {
  thinking: 'Pensando',
  working: 'Trabajando',
  // Singular for 1 only: '1 paso', but '0 pasos' and '3 pasos'.
  count: (count) => `${count} ${count === 1 ? 'paso' : 'pasos'}`,
  thought: 'razonó',
  showThinking: 'Mostrar el razonamiento',
  showAllThinking: 'Mostrar todo el razonamiento',
  showLess: 'Mostrar menos',
} satisfies Translation<typeof getTurnToolsCopy>;
