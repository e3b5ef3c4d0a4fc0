import { defineCopy } from '@/i18n/copy';

export const getTurnToolsCopy = defineCopy('turnTools', {
  thinking: 'Thinking',
  working: 'Working',
  count: (count: number): string => (count === 1 ? '1 step' : `${count} steps`),
  thought: 'thought',
  showThinking: 'Show thinking',
  showAllThinking: 'Show all thinking',
  showLess: 'Show less',
});
