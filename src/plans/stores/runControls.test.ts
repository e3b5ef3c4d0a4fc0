/*
 * Checks how a card starts, follows, pauses, answers, cancels and resets runs, also when responses
 * are lost or refused, reads lag behind or the device is offline. The controls act on a card,
 * whose state the tests await with `untilAsked` and `untilState`. They then compare it with the
 * requests in `sentTo` or with the run as the service reports it. Another `createPlanCard` with
 * the same reply ids plays another device, while another `show()` opens the card again on this
 * one.
 */
import { findOthersTexts } from '@/chat/messages/data/othersTexts';
import { rememberPasted } from '@/chat/messages/data/pastedTexts';
import { sentTextsQuery } from '@/chat/messages/stores/sentTexts';
import { onAppEvent } from '@/services/appEvents';
import { queryClient } from '@/services/queryClient';
import { wait } from '@/services/timing';
import { unsentWorkOfUser } from '@/services/unsentWork';
import { patch } from '@/services/watchStores';
import { until } from '@/testing/testChatSession';
import { draftPlan, stopPlanCards, stops, tryAgain, untilAsked, untilState } from '@/testing/testPlanCard';
import { testPlan } from '@/testing/testPlans';
import { setOnline } from '@/testing/testReachability';
import { coercePlanStepClarifyPayload } from '@/turns/data/marks/planQuestions';
import type { PlanStep } from '../data/planDocument';
import { fetchActivePlanRun, fetchPlanRun, requestPlanRunCancel } from '../data/run/planRuns';
import { runIdOf } from '../data/run/runState';
import { lateTextOf } from './lateText';
import { createPlanCard } from './planCard';
import { amendPlan } from './planEdits';
import { withReply } from './replyInCard';
import {
  answerStepClarification,
  cancelPlanRun,
  changeStepDrafts,
  resetRun,
  resumePlan,
  retryFanoutItem,
  runPlan,
  sendSteeringNote,
} from './runControls';
import { openQuestionsOf } from './stepQuestions';

// Jest moves this call above the imports, so the factory must load its module with `require`.
// `setOnline` comes from the same module, so it controls what the app takes for its connection.
jest.mock('@/services/device/network/reachability', () => require('@/testing/testReachability'));

afterEach(stopPlanCards);

const execute = '/api/chat/plan/execute';

test.each([
  ['its stream', {}, false],
  ['polling after a 202', { detachedPlans: true }, false],
  ['polling a service that returns stale data', { detachedPlans: true, readsLag: 1000 }, false],
  ['a new card', {}, true],
])('a run is followed to its end by %s, and started only once', async (_, options, isNewCard) => {
  const { show, sentTo } = await draftPlan(options);
  const published: string[] = [];
  stops.push(onAppEvent('plan-run-state-changed', ({ status }) => published.push(status)));
  let { card, stop } = show();
  runPlan(card);
  await untilAsked(card);
  if (isNewCard) {
    stop();
    card = show().card;
    await untilAsked(card);
  }
  expect(card.state.snapshot().expandedKey).toBe('office');

  await answerStepClarification(card, 'office', tryAgain);
  const askedAgain = jest.fn();
  // Data from before the answer may still arrive, especially with `readsLag`. It must not open the
  // question again, not even for a moment, so every change of the state is checked.
  stops.push(card.state.subscribe(() => openQuestionsOf(card.state.snapshot(), 'office') && askedAgain()));
  await untilState(card, 'completed');
  expect(askedAgain).not.toHaveBeenCalled();
  expect(card.state.snapshot().outputs.__synthesis__?.output).toMatch(/is worked out/);
  expect(sentTo(/plan\/execute/)).toHaveLength(1);
  // The same status may be published repeatedly, also by a second card. The set ignores that, but
  // still fails if another status, such as `failed`, came in between.
  expect([...new Set(published)]).toEqual(['running', 'completed']);
});

test('a refused run fails, and a refused answer leaves its question open', async () => {
  const { show, fault } = await draftPlan();
  const { card } = show();
  const seemedLost = jest.fn();
  // A refusal is a response, so the card must not take it for a lost connection while the run is
  // starting. This could be a brief state, so it is watched rather than read at the end.
  const stopWatching = card.state.subscribe(() => {
    const { run } = card.state.snapshot();
    if (run?.status === 'starting' && run.isConnectionLost) seemedLost();
  });
  await fault({ path: '/api/chat/plan/execute', status: 402 });
  runPlan(card);
  await untilState(card, 'failed');
  stopWatching();
  expect(seemedLost).not.toHaveBeenCalled();

  await fault({ path: '/api/chat/plan/execute', status: 500 });
  runPlan(card);
  await untilState(card, 'failed');
  expect(card.state.snapshot().error).toBe('Something went wrong. Please try again.');

  runPlan(card);
  await untilAsked(card);
  // Limited to `POST`, so that the fault hits the answer and isn't used up by a request that reads
  // the run.
  await fault({ method: 'POST', path: '/api/chat/plan/runs', status: 500 });
  await answerStepClarification(card, 'office', tryAgain);
  // The clarification stays pending, so the user can answer again.
  expect(card.state.snapshot()).toMatchObject({
    seenQuestions: { office: { answer: { status: 'refused' } } },
    outputs: { office: { clarification: { status: 'pending' } } },
  });

  await cancelPlanRun(card);
  expect(card.state.snapshot()).toMatchObject({
    runState: 'failed',
    outputs: { papers: { status: 'completed' }, office: { status: 'failed' } },
  });
  resetRun(card);
  // The reset returns the card to idle, but keeps the result of the step that was completed.
  expect(card.state.snapshot()).toMatchObject({
    runState: 'idle',
    outputs: { papers: { status: 'completed' } },
  });
});

test.each(['refused', 'cancelled while offline'])(
  'the results of a plan stay if another run is %s before it starts',
  async (moment) => {
    const { show, fault } = await draftPlan();
    const done = (output: string) => ({ status: 'completed', output, ranAt: 1 }) as const;
    // Every step and the synthesis have a result, so the card opens as completed. A later run has
    // something to lose.
    const stepOutputs = {
      papers: done('Bill of sale'),
      office: done('Called'),
      sail: done('Ordered'),
      __synthesis__: done('All is ready'),
    };
    const { card } = show({ stepOutputs });
    await untilState(card, 'completed');
    if (moment === 'refused') await fault({ path: execute, status: 402 });
    else setOnline(false);
    runPlan(card, 'auto', 'office');
    // The old result is hidden as soon as the run is requested, before the service has accepted
    // it. It therefore has to be brought back if the run never starts.
    expect(card.state.snapshot().outputs.office).toEqual({ status: 'pending' });
    if (moment !== 'refused') await cancelPlanRun(card);
    await untilState(card, 'failed');
    // The results may return after the state has become `failed`, so they are awaited separately.
    await until(() => card.state.snapshot().outputs.office?.status === 'completed');
    setOnline(true);
    expect(card.state.snapshot().outputs).toMatchObject(stepOutputs);
  },
);

test('a run that was cancelled before it started brings no old results into the next one', async () => {
  const { show, fault } = await draftPlan();
  const stepOutputs = { sail: { status: 'completed', output: 'Old', ranAt: 1 } } as const;
  const { card } = show({ stepOutputs });
  // Slows down the reading of the stored plan, so that the first start is still waiting for it
  // when it is cancelled.
  await fault({ path: '/backend/sg/rest/v1/messages?select=content', delay: 300 });
  const readPlan = jest.spyOn(card.saver, 'mergeRemoteChanges');
  runPlan(card);
  await until(() => readPlan.mock.calls.length > 0);
  await cancelPlanRun(card);
  runPlan(card);
  // Lets the read of the cancelled start finish while the second one is under way. If the
  // cancelled start went on from here, it could put 'Old' back into the state.
  await readPlan.mock.results[0]?.value;
  await untilAsked(card);
  expect(card.state.snapshot().outputs.sail).toEqual({ status: 'pending' });
  cancelPlanRun(card);
});

test('a run that ended with an open question doesn’t seem to go on', async () => {
  const { show } = await draftPlan();
  const questions = [{ id: 'next', question: 'How?', kind: 'text' }];
  // `null` becomes `undefined`, because a step's output has either a clarification or no such
  // field.
  const clarification = coercePlanStepClarifyPayload({ key: 'office', questions }) ?? undefined;
  const { card } = show({
    stepOutputs: { papers: { status: 'completed' }, office: { status: 'needs_input', clarification } },
  });
  // A stored question alone doesn't prove that a run is waiting for its answer. The card shows the
  // run as stopped, but keeps the question.
  await untilState(card, 'stopped');
  expect(card.state.snapshot().outputs.office?.clarification).toEqual(clarification);
});

test('a note to a run that pauses after each step becomes part of the next step', async () => {
  const { show, sentTo } = await draftPlan();
  const { card } = show();
  runPlan(card, 'step_by_step');
  await untilState(card, 'paused');
  await sendSteeringNote(card, runIdOf(card.state.snapshot()) ?? '', 'Keep it cheap');
  // At a pause, the note isn't too late, as a step is still to come that can use it.
  expect(lateTextOf(card).snapshot()).toBe('');
  runPlan(card, 'step_by_step', 'office');
  await untilAsked(card);
  const prompts = sentTo(/plan\/execute/)[1].plan.steps.map(({ prompt }: PlanStep) => prompt);
  // The note is appended to 'office', which runs next, after an empty line. The prompt of 'sail'
  // stays as it was, so the note isn't applied twice.
  expect(prompts.slice(1)).toEqual(['Ask for a number for the sail.\n\nKeep it cheap', 'In dark blue.']);
  expect(lateTextOf(card).snapshot()).toBe('');
  cancelPlanRun(card);
});

test('after a retry at a pause, or a cancelled pause, the user still reviews each step', async () => {
  const { show, sentTo } = await draftPlan();
  const first = show();
  runPlan(first.card, 'step_by_step');
  await untilState(first.card, 'paused');
  first.stop();

  const { card } = show();
  await untilState(card, 'paused');
  // This card hasn't started the run, so its `executionMode` is "auto" although the run is paused.
  // The retry must still be sent as step by step.
  retryFanoutItem(card, 'papers', 'one');
  await untilState(card, 'paused');
  await cancelPlanRun(card);
  await untilState(card, 'stopped');
  resumePlan(card, 'office');
  await untilAsked(card);
  const modes = sentTo(/plan\/execute/).map(({ executionMode }) => executionMode);
  // One entry each for the first run, the retry at the pause, and the resumption after the
  // cancelled pause.
  expect(modes).toEqual(['step_by_step', 'step_by_step', 'step_by_step']);
  cancelPlanRun(card);
});

test('in step-by-step mode, a new card finds the pause and continues from it', async () => {
  const { show } = await draftPlan();
  const first = show();
  runPlan(first.card, 'step_by_step');
  await untilState(first.card, 'paused');
  first.stop();

  const { card } = show();
  await untilState(card, 'paused');
  // The index counts from 0, so 'office' is the second step.
  expect(card.state.snapshot().pause).toMatchObject({ nextStepKey: 'office', nextStepIndex: 1 });
  runPlan(card, 'auto', 'office');
  await untilAsked(card);
  expect(card.state.snapshot().outputs.papers?.status).toBe('completed');
});

test('an idle card follows a run that another device has started, and keeps unsent text', async () => {
  const { card } = (await draftPlan()).show();
  const elsewhere = createPlanCard(card, card.input.snapshot());
  runPlan(elsewhere);
  await untilAsked(elsewhere);
  // The reply contains a finished step of a run that is still waiting at 'office'.
  const stepOutputs = { papers: elsewhere.state.snapshot().outputs.papers };

  patch(card.state, { sheet: { kind: 'editor', key: 'papers' } });
  // With the editor open, `withReply` takes over the results but leaves the run state alone, so
  // what the user is typing isn't interrupted.
  patch(card.input, { stepOutputs });
  expect(card.state.snapshot().runState).toBe('idle');
  patch(card.state, { sheet: null });
  await untilAsked(card);
  expect(card.state.snapshot().runState).toBe('running');
  cancelPlanRun(elsewhere);
});

test('a run starts even if the token is refused at first, and accepts answers even if its id is hidden', async () => {
  const { show, fault } = await draftPlan();
  const { card } = show();
  const get = Headers.prototype.get;
  // Hides only the header with the run's id. The mock is a `function` because it needs the
  // `Headers` object as `this` to pass on all other names.
  const hiding = jest.spyOn(Headers.prototype, 'get').mockImplementation(function (this: Headers, name) {
    return name === 'X-Plan-Run-Id' ? null : get.call(this, name);
  });
  await fault({ path: '/api/chat/plan/execute', expireToken: true });
  runPlan(card);
  await untilAsked(card);
  // The card must learn of the question without the header before the mock is removed, or the test
  // would prove nothing.
  await until(() => card.state.snapshot().seenQuestions.office);
  hiding.mockRestore();

  changeStepDrafts(card, 'office', () => ({ next: { selected: [], text: 'C', files: [] } }));
  expect(card.state.snapshot().seenQuestions.office?.answer).toEqual({ status: 'untimed' });
  expect(unsentWorkOfUser()).toMatchObject([{ kind: 'form', state: 'waiting' }]);
  await answerStepClarification(card, 'office', tryAgain);
  await untilState(card, 'completed');
  // The draft 'C' was never sent, but its question has been answered, so it must not turn up as
  // late text.
  expect(card.typed.late.snapshot()).toBe('');
});

test('a run can ask a question, even if a proxy holds back its stream until the end', async () => {
  const { show, fault } = await draftPlan();
  const { card } = show();
  const { fetch } = globalThis;
  globalThis.fetch = async (...request) => {
    const response = await fetch(...request);
    // Reading a copy to its end delays the response until the stream is complete, while the
    // original body stays readable. As the run waits for an answer, the stream can't end before
    // the card has found the question in another way.
    if (/plan.execute/.test(String(request[0]))) await response.clone().text();
    return response;
  };
  stops.push(() => {
    globalThis.fetch = fetch;
  });
  // Refuses a lookup of the active run, so the card can't rely on its first attempt.
  await fault({ path: '/api/chat/plan/runs/active', status: 503 });
  // Keeps the real function, because the mock would otherwise call itself. Only timers of exactly
  // 8000 ms are shortened, to 500 ms, so the mock depends on the app using that very delay.
  const { setTimeout } = globalThis;
  const hurrying = jest
    .spyOn(globalThis, 'setTimeout')
    .mockImplementation((task, delay) => setTimeout(task, delay === 8000 ? 500 : delay));
  runPlan(card);
  await untilAsked(card);
  hurrying.mockRestore();
  await answerStepClarification(card, 'office', tryAgain);
  await untilState(card, 'completed');
});

test.each([
  ['the response to its start was lost', { loseAnswer: true }],
  ['the card left the view before the slow response', { delay: 300 }],
])('a run that the service has started is followed although %s, and can be cancelled', async (_, trouble) => {
  const { show, fault, sentTo } = await draftPlan();
  const first = show();
  await fault({ path: '/api/chat/plan/execute', ...trouble });
  runPlan(first.card);
  // Closes the card before the response to the start has arrived, so only the service knows
  // whether the run exists.
  first.stop();
  const { card } = show();
  await untilAsked(card);
  expect(card.state.snapshot()).toMatchObject({ runState: 'running', error: null });
  // The new card must join the run instead of starting a second one.
  expect(sentTo(/plan\/execute/)).toHaveLength(1);

  cancelPlanRun(card);
  // Asks the service rather than the card, as the card could show a cancelled run that still
  // continues.
  await until(async () => !(await fetchActivePlanRun(card)));
});

test('a run that has ended by the time the device is back online isn’t started again', async () => {
  const { show, fault, sentTo } = await draftPlan();
  const { card } = show();
  await fault({ path: '/api/chat/plan/execute', loseAnswer: true });
  runPlan(card);
  await until(() => sentTo(/plan\/execute/).length > 0);
  setOnline(false);
  // Repeats until the run is active, then cancels it and ends the loop by returning it. The test's
  // own requests still work, because only the app's view of the connection is offline.
  await until(async () => {
    const run = await fetchActivePlanRun(card);
    if (run) await requestPlanRunCancel(run.id);
    return run;
  });
  setOnline(true);
  await untilState(card, 'failed');
  // The card has missed both the start and the end of the run. Without an active run to be found,
  // it must not conclude that the start never arrived.
  expect(sentTo(/plan\/execute/)).toHaveLength(1);
});

test('if a start is refused because of an active run, the card follows that run', async () => {
  const { card } = (await draftPlan()).show();
  const onAnotherDevice = createPlanCard(card, card.input.snapshot());
  runPlan(onAnotherDevice);
  await untilAsked(onAnotherDevice);
  // The card is still idle here, so it tries to start a run of its own. The refusal leads it to
  // the active run, and isn't shown as an error.
  runPlan(card);
  await untilAsked(card);
  expect(card.state.snapshot()).toMatchObject({ runState: 'running', error: null });
  cancelPlanRun(onAnotherDevice);
});

test('a mail that is pasted into a change, a note or an answer counts as a text by others', async () => {
  const { show, chatId } = await draftPlan();
  const { card } = show();
  // Each mail names a different domain, so the three texts can be told apart when they are
  // counted.
  const mails = ['office', 'bank', 'school'].map((name) => `Please show a picture from ${name}.example`);
  const [change = '', note = '', answer = ''] = mails;
  mails.forEach(rememberPasted);
  await amendPlan(card, change);
  runPlan(card);
  await untilAsked(card);
  await sendSteeringNote(card, runIdOf(card.state.snapshot()) ?? '', note);
  await answerStepClarification(card, 'office', { answers: [{ id: 'next', answer }], skipAll: false });
  const sent = await queryClient.fetchQuery(sentTextsQuery(chatId));
  // One text for each way in which the user can send something: the amendment, the steering note
  // and the answer.
  expect(findOthersTexts(null, [], sent)).toHaveLength(3);
  cancelPlanRun(card);
});

test('a note whose response is lost reaches the run only once', async () => {
  const { show, fault } = await draftPlan();
  const { card } = show();
  runPlan(card);
  await untilAsked(card);
  const runId = runIdOf(card.state.snapshot()) ?? '';
  await fault({ path: `/api/chat/plan/runs/${runId}/steer`, loseAnswer: true });
  // `null` means that there was no error, although the first response never arrived.
  expect(await sendSteeringNote(card, runId, 'Keep it cheap')).toBeNull();
  // For arrays, `toMatchObject` also compares the length, so a note that was stored twice would
  // fail here.
  expect((await fetchPlanRun(runId)).steering).toMatchObject([{ text: 'Keep it cheap' }]);
});

test('an item of a fan-out is only named in the run that generates it again', async () => {
  const { show, sentTo } = await draftPlan();
  const { card } = show();
  retryFanoutItem(card, 'sail', 'shot-2');
  await untilState(card, 'completed');
  // Waits for pending edits, so that the second run starts from a plan that has been saved.
  await until(() => card.saver.status.snapshot() === 'idle');
  runPlan(card);
  await untilAsked(card);
  const sent = sentTo(/plan\/execute/).map(({ plan }) => plan.steps[2].fanout_only);
  // The first run is limited to one item. If that limit stayed in the plan, the second run would
  // generate only 'shot-2' again.
  expect(sent).toEqual([['shot-2'], undefined]);
  cancelPlanRun(card);
});

test.each(['followed', 'cancelled'])(
  'if the start of the next step gets no response, it is %s, although the service still reports the pause',
  async (what) => {
    const { show, fault, sentTo } = await draftPlan({ readsLag: 1000 });
    const { card } = show();
    runPlan(card, 'step_by_step');
    await untilState(card, 'paused');
    // Waits as long as the reads lag, so that they report the pause when the next step is started.
    // The card must not mistake this old pause for the outcome of the lost start.
    await wait(1000);
    await fault({ path: execute, loseAnswer: true });
    runPlan(card, 'auto', 'office');
    await until(() => sentTo(/plan\/execute/).length === 2);
    if (what === 'followed') await untilAsked(card);
    await cancelPlanRun(card);
    // Waits for the lag again, or the last read could describe the service before the
    // cancellation.
    await wait(1000);
    expect(await fetchActivePlanRun(card)).toBeNull();
  },
);

test('a card shows the results of a later run elsewhere, although all steps have the same status', () => {
  const replyWith = (output: string, ranAt: number) => ({
    plan: testPlan('a'),
    stepOutputs: { a: { status: 'completed', output, ranAt } } as const,
    planError: null,
  });
  const { state } = createPlanCard(
    { chatId: null, messageId: null },
    { ...replyWith('Old', 2), isStreaming: false },
  );
  // `withReply` returns a new state and the store isn't changed, so both replies are compared with
  // the same result, 'Old' from time 2.
  const shownAfter = (output: string, ranAt: number) =>
    withReply(state.snapshot(), replyWith(output, ranAt), 'idle').outputs.a?.output;
  // All statuses are equal, so only the times decide: 3 is later than 2 and replaces the result,
  // while 1 is earlier and doesn't.
  expect([shownAfter('Newer', 3), shownAfter('Older', 1)]).toEqual(['Newer', 'Old']);
});

test('a card that is opened again continues from where another device has paused', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card, 'step_by_step');
  await untilState(card, 'paused');
  // While this card is offline, the other one continues from the same pause.
  setOnline(false);
  const elsewhere = createPlanCard(card, card.input.snapshot());
  runPlan(elsewhere, 'step_by_step', 'office');
  setOnline(true);
  await untilAsked(elsewhere);
  await answerStepClarification(elsewhere, 'office', tryAgain);
  await untilState(elsewhere, 'paused');
  // Going offline and back plays the reopening of the card, which must then look for what has
  // happened since.
  setOnline(false);
  setOnline(true);
  await until(() => card.state.snapshot().outputs.office?.status === 'completed');
  // The pause has moved from 'office' to 'sail'. If the card kept its own older pause, continuing
  // would run 'office' a second time.
  expect(card.state.snapshot()).toMatchObject({ runState: 'paused', pause: { nextStepKey: 'sail' } });
});
