/*
 * Checks the texts that onPlanProgress hands to its listener when a plan's state changes: an
 * `announcement` when the plan finishes, fails or needs input, and an `update` for routine
 * progress. The events go through the real app event channel.
 */
import { emitAppEvent, type PlanRunStateEvent } from '@/services/appEvents';
import { onPlanProgress } from './planProgress';

/**
 * The listener must be subscribed before the event and be called synchronously, as its first
 * argument is read straight away. By default 1 of 4 steps is completed and no step has a title;
 * `steps` overrides that.
 */
function reportPlan(
  status: PlanRunStateEvent['status'],
  steps: Partial<PlanRunStateEvent['stepProgress']>,
  planGoal: string | null = null,
) {
  const listener = jest.fn();
  const stop = onPlanProgress(listener);
  const titles = { currentStepTitle: null, lastCompletedStepTitle: null, failedStepTitle: null };
  const stepProgress = {
    completed: 1,
    total: 4,
    ...titles,
    needsInputStepTitle: null,
    needsInputQuestion: null,
    ...steps,
  };
  emitAppEvent('plan-run-state-changed', { chatId: null, messageId: 'm', status, planGoal, stepProgress });
  stop();
  return listener.mock.calls[0][0];
}

// The last case also has the status 'failed', but a step that needs input makes it count as
// paused.
test.each([
  ['completed', {}, /^The background plan just finished — all 4 steps completed\.\n/],
  ['failed', { failedStepTitle: 'Book' }, /^The background plan just failed on the step "Book"\.\n/],
  [
    'failed',
    { needsInputStepTitle: 'Ask', needsInputQuestion: 'When?' },
    /paused: the step "Ask" .*\nThe question is: When\?\n/,
  ],
] as const)('a plan that is %s with %j is announced', (status, steps, words) => {
  expect(reportPlan(status, steps).announcement).toMatch(words);
});

test('routine progress is a status block without empty lines', () => {
  // A null chat id is shown as "unknown", and step titles that are null get no line.
  expect(reportPlan('paused', { currentStepTitle: 'Book' }, 'A trip').update.split('\n')).toEqual([
    '## Live Voice Plan Status',
    'Current chat id: unknown',
    'Plan message id: m',
    'Plan goal: A trip',
    'Current Plan state: paused',
    'Step progress: 1 of 4 steps completed.',
    'Currently running step: "Book".',
    'Use the task status tool before making a specific claim about this Plan.',
  ]);
});
