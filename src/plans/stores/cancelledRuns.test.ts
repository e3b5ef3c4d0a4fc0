/*
 * Tests that cancelling a plan's run really ends it at the service, whatever happens to the
 * connection, the page or the clock. A helper drafts a plan, shows its card, causes faults and
 * records the requests. The tests then wait for a state of the card or for the run that the
 * service reports, and compare the two. Each test that goes offline also goes online again,
 * because the connection's state is shared by the whole module.
 */
import { deviceRecords } from '@/services/deviceRecords';
import * as serviceClock from '@/services/session/serviceClock';
import { noteSignedInUser, signedInUserId } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { until } from '@/testing/testChatSession';
import { draftPlan, stopPlanCards, untilAsked, untilState } from '@/testing/testPlanCard';
import { setOnline } from '@/testing/testReachability';
import { PLAN_CANCEL_PREFIX } from '../data/run/cancelPrefix';
import { fetchActivePlanRun } from '../data/run/planRuns';
import { findResumeIndex, runIdOf } from '../data/run/runState';
import { cancelRun, findCancel } from './cancelledRuns';
import { createPlanCard, type PlanCardSession } from './planCard';
import { cancelPlanRun, runPlan } from './runControls';

// The app's code and `setOnline` must share one connection state. The module is required inside
// the function because Jest moves this call above the imports.
jest.mock('@/services/device/network/reachability', () => require('@/testing/testReachability'));

afterEach(stopPlanCards);

const execute = '/api/chat/plan/execute';
const anyRun = '/api/chat/plan/runs';
/**
 * Asks the service rather than the card, which may not have received the run's id yet.
 */
const untilRun = (card: PlanCardSession) => until(() => fetchActivePlanRun(card));

/** When "Cancel" is pressed, and what is wrong with the connection before and after that. */
test.each<
  [
    string,
    {
      user?: object;
      before?: object;
      /**
       * Waits for the moment of the cancellation. Without it, that is as soon as the request for
       * the start has been sent.
       */
      press?: (card: PlanCardSession) => unknown;
      /**
       * An object is a fault that is set just before the cancellation. Both strings take the
       * device offline.
       */
      after?: object | 'offline' | 'reload';
    },
  ]
>([
  ['before the service has responded', { before: { path: execute, delay: 1200 } }],
  [
    'when the response to the start is lost',
    { before: { path: execute, loseAnswer: true }, press: untilRun },
  ],
  ['when the connection is lost before the start arrives', { before: { path: execute, cut: 0 } }],
  [
    'when the connection is lost during the response',
    { before: { path: execute, cut: 300 }, press: untilRun },
  ],
  [
    'when the connection is lost while the service returns stale data',
    { user: { readsLag: 1000 }, before: { path: execute, cut: 300 }, press: untilRun },
  ],
  ['while it works', { press: untilAsked }],
  [
    'while the service refuses for a moment',
    { press: untilAsked, after: { path: anyRun, status: 503, times: 5 } },
  ],
  [
    'while the service reports timeouts',
    { press: untilAsked, after: { path: anyRun, status: 408, times: 5 } },
  ],
  [
    'when the response to the cancellation is lost',
    { press: untilAsked, after: { path: anyRun, loseAnswer: true, times: 2 } },
  ],
  ['while offline', { press: untilAsked, after: 'offline' }],
  ['while offline, before a reload', { press: untilAsked, after: 'reload' }],
  ['before a reload and the response', { before: { path: execute, delay: 1200 }, after: 'reload' }],
])(
  'a run that is cancelled %s ends, and its card doesn’t say so before that',
  async (_, { user: options, before, press, after }) => {
    const { show, fault, sentTo } = await draftPlan(options);
    let { card, stop } = show();
    // Must come before the run starts, because these faults affect the request that starts it.
    if (before) await fault(before);
    runPlan(card);
    // If nothing had been sent yet, the run would never start, which is a different case with its
    // own test below.
    await until(() => sentTo(/plan\/execute/).length > 0);
    await press?.(card);
    if (typeof after === 'object') await fault(after);
    else if (after) setOnline(false);

    // Isn't awaited, because the card must show at once that it is cancelling, before the service
    // has answered.
    void cancelPlanRun(card);
    expect(card.state.snapshot()).toMatchObject({ runState: 'running', run: { status: 'cancelling' } });
    if (after === 'reload') {
      const user = signedInUserId();
      await wait(50);
      // Imitates a reload: signing out makes the app forget the card, and `show` then creates a
      // new one. That has to learn of the cancellation from outside the old card.
      noteSignedInUser(null);
      stop();
      noteSignedInUser(user);
      ({ card, stop } = show());
      await until(() => card.state.snapshot().run?.status === 'cancelling');
    }
    if (after === 'offline' || after === 'reload') {
      await wait(100);
      // While the device is offline, nothing confirms the end of the run, so the card must not
      // claim it.
      expect(card.state.snapshot().run).toEqual({ status: 'cancelling' });
      setOnline(true);
    }
    await untilState(card, 'failed');
    expect(card.state.snapshot().error).toBe('Cancelled');
    expect(await fetchActivePlanRun(card)).toBeNull();
    // Outlasts the longest delay above, 1200 ms, and the stale reads of 1000 ms. A start that
    // arrives late or an old response would show up as an active run afterwards.
    await wait(1500);
    expect([await fetchActivePlanRun(card), card.state.snapshot().runState]).toEqual([null, 'failed']);
    // Steps that were interrupted may say "Cancelled", but no connection error may remain on them.
    const errors = Object.values(card.state.snapshot().outputs).flatMap((output) => output?.error ?? []);
    expect(errors.filter((error) => error !== 'Cancelled')).toEqual([]);
    // The start must not be sent again, even if its response was lost.
    expect(sentTo(/plan\/execute/)).toHaveLength(1);
  },
);

test('steps that a run completed before it could be cancelled aren’t offered again', async () => {
  const { card } = (await draftPlan({ pace: 0.3 })).show();
  runPlan(card);
  await until(() => runIdOf(card.state.snapshot()));
  // The cancellation can't reach the service yet, so the run goes on until the step `office` asks
  // something.
  setOnline(false);
  void cancelPlanRun(card);
  await until(async () => (await fetchActivePlanRun(card))?.steps.office?.status === 'needs_input');
  setOnline(true);
  await untilState(card, 'failed');
  const { plan, outputs } = card.state.snapshot();
  // The index 1 is the second step. With 0, the first one would run again although it was
  // completed.
  expect(findResumeIndex(plan, outputs)).toBe(1);
});

test('a cancelled run stays cancelled, even if the response to its start arrives later', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card);
  await untilAsked(card);
  let answer = (_runId: string | null) => {};
  // Stands for the response to the start, which is still on its way. `cancelRun` must finish
  // without it, and only then does it arrive with the run's id.
  const held = new Promise<string | null>((resolve) => {
    answer = resolve;
  });
  const run = await cancelRun(card, held);
  answer(run?.id ?? null);
  await wait(50);
  // The null shows that the late id hasn't left a cancellation behind.
  expect([run?.status, await findCancel(card)]).toEqual(['aborted', null]);
});

test('a run that was cancelled in a tab that has since been closed ends once the device is back online', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card);
  await untilAsked(card);
  // Has the form of what the closed tab would have left on the device. This tab never calls
  // `cancelPlanRun`, so the record is all that can end the run.
  const record = { chatId: card.chatId, runId: runIdOf(card.state.snapshot()), at: Date.now(), before: null };
  setOnline(false);
  await deviceRecords(PLAN_CANCEL_PREFIX, { days: 1 }).at(`${card.messageId}`).write(record);
  setOnline(true);
  await untilState(card, 'failed');
  expect(await fetchActivePlanRun(card)).toBeNull();
});

test('a run whose id is unknown is found, even if the device’s clock is slow', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card);
  await untilRun(card);
  const run = await fetchActivePlanRun(card);
  const slowMs = 5 * 60_000;
  jest.spyOn(serviceClock, 'serviceTime').mockImplementation(async () => Date.now() + slowMs);
  // The cancellation is dated 300,000 ms back, as a slow clock would have noted it, so it seems
  // older than the run itself. The service's time is mocked as ahead by the same amount, which
  // allows a correction. The null stands for a start whose id never became known.
  const ended = await cancelRun(card, Promise.resolve(null), { cancelledAt: Date.now() - slowMs });
  expect([ended?.id, ended?.status]).toEqual([run?.id, 'aborted']);
});

test('a run that is cancelled before anything was sent never starts', async () => {
  const { show, sentTo } = await draftPlan();
  const { card } = show();
  setOnline(false);
  runPlan(card);
  expect(card.state.snapshot().run).toEqual({ status: 'starting', previousId: null });
  await cancelPlanRun(card);
  // The card is still offline here. It needn't wait for the service, because no run can exist
  // there.
  expect(card.state.snapshot().runState).toBe('failed');
  setOnline(true);
  // Gives a start that was still waiting for the connection the time to go out.
  await wait(200);
  expect(sentTo(/plan\/execute/)).toEqual([]);
});

test('a run that is cancelled during a pause stays stopped', async () => {
  const { show } = await draftPlan();
  const first = show();
  runPlan(first.card, 'step_by_step');
  await untilState(first.card, 'paused');
  // Taken before the cancellation, so the new card below gets outputs of a paused run and must
  // find out that it was stopped.
  const stepOutputs = first.card.state.snapshot().outputs;
  await cancelPlanRun(first.card);
  expect(first.card.state.snapshot().runState).toBe('stopped');
  first.stop();

  const { card } = show({ stepOutputs });
  await untilState(card, 'stopped');
});

test('cancelling during a pause also ends the run with which another device has continued', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card, 'step_by_step');
  await untilState(card, 'paused');
  // A second card for the same reply that shares no state with the first, as on another device.
  const elsewhere = createPlanCard(card, card.input.snapshot());
  runPlan(elsewhere, 'auto', 'office');
  await untilAsked(elsewhere);
  // This card is still paused and hasn't started the run that it must end here.
  await cancelPlanRun(card);
  expect(await fetchActivePlanRun(card)).toBeNull();
});
