/*
 * Holds the texts for a plan's state, its progress and the controls for pausing and editing it.
 */
import { defineCopy } from '@/i18n/copy';

export const getHarnessPlanCopy = defineCopy('harnessPlan', {
  working: 'Working',
  paused: 'Paused',
  pausing: 'Pausing…',
  done: 'Done',
  ended: 'Ended',
  // `position` is shown as given, so the first step has to be passed as 1.
  stepOf: (position: number, count: number): string => `step ${position} of ${count}`,
  ofSteps: (completed: number, total: number): string => `${completed} of ${total}`,
  finishingStep: 'finishing this step, then you can edit',
  pause: 'Pause',
  continue: 'Continue',
  addStep: 'Add a step',
  needOneStep: 'Leave at least one step.',
  cantPause: "Can't pause this turn yet.",
  failed: "Your changes didn't go through. Please try again.",
});
