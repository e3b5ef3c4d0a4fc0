/*
 * Checks which data wins when a card has an open stream and is also polled. The polling function
 * is replaced by a mock, so the tests play the service: once a poll has begun, `read` hands a run
 * record to the callback that the poll was given, and the card's state shows the outcome.
 */
import { onForegroundChange } from '@/services/device/system/foreground';
import { patch } from '@/services/watchStores';
import { testPlan } from '@/testing/testPlans';
import { type PlanRun, pollPlanRunUntilComplete } from '../data/run/planRuns';
import type { PlanStepOutput } from '../data/run/stepOutputs';
import { keepPlanCardUpToDate } from './activePlanCards';
import { followRun } from './followRun';
import { beginRequest, createPlanCard } from './planCard';

jest.mock('@/services/device/system/foreground', () => ({ onForegroundChange: jest.fn(() => () => {}) }));
// Only the polling is replaced, as `applyPlanRun` needs the real status checks. The promise never
// settles, so `followRun` never reaches its `finally`, and `card.requests.poll` stays set as
// during a long poll.
jest.mock('../data/run/planRuns', () => ({
  ...jest.requireActual('../data/run/planRuns'),
  pollPlanRunUntilComplete: jest.fn(() => new Promise(() => {})),
}));

const poll = jest.mocked(pollPlanRunUntilComplete);
const read = (status: string, steps: PlanRun['steps']) =>
  poll.mock.lastCall?.[1]({ id: 'run', status, steps, steering: [], errorMessage: null });

/** Creates a card with an open stream, which has already sent this output for its step. */
function streamingCard(a: PlanStepOutput) {
  // Without this, the list of calls in the second test would include polls of earlier cards.
  poll.mockClear();
  const input = { plan: testPlan('a'), stepOutputs: {}, planError: null, isStreaming: false };
  const card = createPlanCard({ chatId: null, messageId: null }, input);
  patch(card.state, { runState: 'running', run: { status: 'known', id: 'run' }, outputs: { a } });
  return { card, stream: beginRequest(card, 'stream') };
}

// The run is still active and the stream open, so a poll may lag behind: a streamed "One two" must
// not shrink to a polled "One". Longer polled text does replace the streamed text.
test.each<[PlanStepOutput, PlanStepOutput, 'streamed' | 'polled']>([
  [{ status: 'completed', output: 'One two' }, { status: 'running', output: 'One' }, 'streamed'],
  [{ status: 'running', output: 'One two' }, { status: 'running', output: 'One' }, 'streamed'],
  [{ status: 'running', output: '' }, { status: 'pending' }, 'streamed'],
  [{ status: 'running', output: 'One' }, { status: 'running', output: 'One two' }, 'polled'],
  [{ status: 'needs_input', output: '' }, { status: 'running', output: '' }, 'polled'],
])('if %j was streamed and %j polled, the %s step is shown', (streamed, polled, shown) => {
  const { card } = streamingCard(streamed);
  followRun(card, 'run');
  read('running', { a: polled });
  expect(card.state.snapshot().outputs.a).toEqual({ streamed, polled }[shown]);
});

test('back in the foreground, the run is polled only once, and its end closes a stream that hangs', () => {
  const { card, stream } = streamingCard({ status: 'running', output: 'One' });
  const hide = keepPlanCardUpToDate(card, null);
  const tell = jest.mocked(onForegroundChange).mock.lastCall?.[0];
  for (const isActive of [false, true, false, true]) tell?.(isActive, isActive ? 'active' : 'background');
  expect(poll.mock.calls.map(([runId]) => runId)).toEqual(['run']);

  // A completed run makes `applyPlanRun` end the stream request, although the stream itself has
  // reported nothing.
  read('completed', { a: { status: 'completed', output: 'One two' } });
  expect(card.state.snapshot()).toMatchObject({
    runState: 'completed',
    outputs: { a: { output: 'One two' } },
  });
  expect(stream.aborted).toBe(true);
  hide();
});
