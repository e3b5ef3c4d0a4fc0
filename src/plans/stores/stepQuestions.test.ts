/*
 * Checks which step a card expands while its run reports progress, and when the countdown of a
 * question starts, ends or is held back. The tests feed stream markers into a card through
 * `createLiveRun` and read `expandedKey` and `seenQuestions` from its state. The service calls and
 * the foreground state are mocked, so the only answers sent are those that the card decides on.
 */
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { planMarker as marker, testPlan } from '@/testing/testPlans';
import { submitPlanClarifyAnswers } from '../data/run/planRuns';
import { keepPlanCardUpToDate } from './activePlanCards';
import { createLiveRun } from './liveRun';
import { createPlanCard } from './planCard';
import { changeStepDrafts, dismissClarifyCountdown, startCountdowns, toggleStep } from './runControls';

jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: jest.fn(() => true),
  onForegroundChange: jest.fn(() => () => {}),
}));
// The poll never settles, so it can't end the run or change the card in the middle of a test. The
// other functions of the module stay real.
jest.mock('../data/run/planRuns', () => ({
  ...jest.requireActual('../data/run/planRuns'),
  pollPlanRunUntilComplete: jest.fn(() => new Promise(() => {})),
  submitPlanClarifyAnswers: jest.fn(async () => ({})),
}));

const start = (key: string) => marker('STEP_START', { key });
const ask = (key: string, kind = 'clarify') =>
  marker('STEP_CLARIFY', { key, kind, questions: [{ id: 'q', question: 'Which?', kind: 'text' }] });

function runningCard() {
  const input = { plan: testPlan('a b c'), stepOutputs: {}, planError: null, isStreaming: false };
  const card = createPlanCard({ chatId: null, messageId: null }, input);
  // A question is only recorded as seen if the card is shown and the run's id is known, so both
  // are set here.
  patch(card.state, { runState: 'running', run: { status: 'known', id: 'run' }, isShown: true });
  const live = createLiveRun();
  return {
    card,
    // The pieces are joined, so one call changes the card's state once, however many markers it
    // has.
    tell: (...pieces: string[]) => card.state.set((state) => live.addPiece(state, pieces.join(''))),
    open: () => card.state.snapshot().expandedKey,
    questionOf: (key: string) => card.state.snapshot().seenQuestions[key],
  };
}

test('a question stays open, with the typed text, while other steps start, ask and end', () => {
  const { card, tell, open, questionOf } = runningCard();
  tell(start('a'), ask('a'));
  changeStepDrafts(card, 'a', () => ({ q: { selected: [], text: 'Blue', files: [] } }));
  tell(start('b'), ask('b'), start('c'), marker('STEP_END', { key: 'c' }));
  expect([open(), questionOf('a')?.drafts.q?.text]).toEqual(['a', 'Blue']);

  // Both `b` and `a` could open now. `b` wins, because questions that the user hasn't seen come
  // before the step that has just begun.
  tell(marker('STEP_CLARIFY', { key: 'a', status: 'answered', questions: [] }), start('a'));
  expect(open()).toBe('b');
  toggleStep(card, 'b');
  // `b` still has open questions, but they have been seen, so closing it is respected and the step
  // that begins is opened instead.
  tell(start('a'));
  expect(open()).toBe('a');
});

test('only a step that can go on without an answer has a countdown, as skipping a failed one stops the run', () => {
  const { tell, questionOf } = runningCard();
  tell(ask('a', 'failure'));
  expect(questionOf('a')?.answer).toEqual({ status: 'untimed' });
});

test('the countdown of a question that arrived out of view starts when the card is shown', () => {
  const { card, tell, questionOf } = runningCard();
  patch(card.state, { isShown: false });
  tell(start('a'), ask('a'));
  expect(questionOf('a')).toBeUndefined();
  // Showing the card is what makes the question count as seen, so its time starts here and not
  // when it arrived.
  const hide = keepPlanCardUpToDate(card, null);
  expect(questionOf('a')?.answer.status).toBe('counting');
  patch(card.state, { runState: 'completed' });
  hide();
});

test('the card answers a question when its time has run out, in view or not, unless the user has stopped the countdown', async () => {
  jest.useFakeTimers({ advanceTimers: true });
  const { card, tell, open } = runningCard();
  const stop = startCountdowns(card);
  tell(ask('a'), ask('b'));
  // `b` is opened so that its questions are seen and have a countdown to dismiss, then closed
  // again. From then on `a` counts down out of view.
  toggleStep(card, 'b');
  dismissClarifyCountdown(card, 'b');
  toggleStep(card, 'b');
  jest.advanceTimersByTime(60_000);
  expect(submitPlanClarifyAnswers).not.toHaveBeenCalled();

  // Simulates the phone's sleep: time passes without ticks.
  jest.setSystemTime(Date.now() + 60_000);
  // `until` is a point in time, so a few ticks after the jump are enough to notice that it has
  // passed. Only `a` is skipped, as the countdown of `b` was dismissed.
  jest.advanceTimersByTime(2000);
  expect(jest.mocked(submitPlanClarifyAnswers).mock.calls).toEqual([
    ['run', { stepKey: 'a', answers: [], skip: true }],
  ]);
  expect(open()).toBeNull();
  stop();
  jest.useRealTimers();
  await wait(0);
});

test('a page in the background doesn’t answer for the user, who may be answering on another one', async () => {
  jest.useFakeTimers({ advanceTimers: true });
  // The tests share this mock, so calls from earlier ones are dropped before counting.
  jest.mocked(submitPlanClarifyAnswers).mockClear();
  const { card, tell } = runningCard();
  const stop = startCountdowns(card);
  // Changes what the card reads and also tells the listener that was registered last, so the
  // countdowns must have been started before.
  const lookAt = (isActive: boolean) => {
    jest.mocked(isInForeground).mockReturnValue(isActive);
    jest.mocked(onForegroundChange).mock.lastCall?.[0](isActive, isActive ? 'active' : 'background');
  };
  tell(ask('a'));
  jest.advanceTimersByTime(80_000);
  lookAt(false);
  jest.advanceTimersByTime(200_000);
  lookAt(true);
  // The countdown starts afresh on return. 80 seconds before and 85 after make 165 in view without
  // an answer, and 6 more complete the second countdown.
  jest.advanceTimersByTime(85_000);
  expect(submitPlanClarifyAnswers).not.toHaveBeenCalled();
  jest.advanceTimersByTime(6000);
  expect(submitPlanClarifyAnswers).toHaveBeenCalledTimes(1);
  stop();
  jest.useRealTimers();
  await wait(0);
});
