/*
 * Defines the texts that describe the assistant's thinking, its steps and the phases of planning.
 */
import { defineCopy } from '@/i18n/copy';

export const getTurnToolsCopy = defineCopy('turnTools', {
  thinking: 'Thinking',
  working: 'Working',
  // Only exactly 1 is singular, so 0 gives "0 steps".
  count: (count: number): string => (count === 1 ? '1 step' : `${count} steps`),
  thought: 'thought',
  showThinking: 'Show thinking',
  showAllThinking: 'Show all thinking',
  showLess: 'Show less',
  /** The phases of planning, by the service's names for them. */
  draftPhases: {
    plan_context: 'Gathering your context',
    plan_questions: 'Checking if a few quick questions would help',
    plan_drafting: 'Drafting your plan',
  },
});
