/*
 * Runs plan cards against a test chat and its service, from drafting a plan through edits, runs,
 * questions, pauses and cancels to the canvas. `draftPlan` starts the chat and returns `show`,
 * which puts a card on display, while `createPlanCard` builds a second card for the same message
 * that acts as another device or a restarted app. Tests bring about faults through `screen.fault`
 * and a mocked connection, then wait for states with `until`. What they display or replace is
 * registered in `stops`, which is undone after each test before the screen stops.
 */
import { acceptReviewSuggestion } from '@/canvas/data/panel/review';
import { findCanvasTabForMessage } from '@/canvas/data/workspace/canvasWorkspace';
import { createCanvasController } from '@/canvas/stores/canvasController';
import { chatIdOf } from '@/chat/screen/stores/conversation/conversation';
import { regenerateLastReply } from '@/chat/screen/stores/conversation/messageActions';
import { say } from '@/chat/screen/stores/send/say';
import { emitAppEvent, onAppEvent } from '@/services/appEvents';
import { keptRecords } from '@/services/kept';
import * as serviceClock from '@/services/session/serviceClock';
import { noteSignedInUser, signedInUserId } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { unsentOfUser } from '@/services/unsentWork';
import { patch, type Stop, stopAll } from '@/services/watchStores';
import { startTestChat, until, untilSettled } from '@/testing/testChatSession';
import { fetchStoredPlan } from '../data/planCalls';
import { withStep } from '../data/planDocument';
import { PLAN_CANCEL_PREFIX } from '../data/run/cancelPrefix';
import {
  fetchActivePlanRun,
  fetchPlanRun,
  requestPlanRunCancel,
  submitPlanClarifyAnswers,
} from '../data/run/planRuns';
import { findResumeIndex, runIdOf } from '../data/run/runState';
import type { StepOutputs } from '../data/run/stepOutputs';
import { parsePlanFromMessage, type StoredPlan } from '../data/storedPlan';
import { cancelRun, findCancel } from './cancelledRuns';
import { createPlanCard, type PlanCardSession } from './planCard';
import { amendPlan, takeAlternative, updateStep } from './planEdits';
import {
  answerStepClarification,
  cancelPlanRun,
  changeStepDrafts,
  resetRun,
  retryFanoutItem,
  runPlan,
  sendSteeringNote,
} from './runControls';
import { planCardOf, showPlanCard } from './showPlanCard';
import { documentInCard } from './stepCanvas';
import { openQuestionOf } from './stepQuestions';

/**
 * Jest lets a mock factory use outside variables if their names begin with `mock`, so these two
 * must keep that prefix.
 */
let mockReachability = { isConnected: true, isInternetReachable: true, type: 'wifi' };
const mockListeners = new Set<(reachability: typeof mockReachability) => void>();
jest.mock('@/services/device/network/reachability', () => ({
  subscribeReachability(listener: (reachability: typeof mockReachability) => void) {
    mockListeners.add(listener);
    // A new subscriber hears the current state at once, so a card that is created offline knows it
    // without waiting for a change.
    listener(mockReachability);
    return () => mockListeners.delete(listener);
  },
}));
/**
 * This changes what the listeners are told and nothing else. Requests that a test makes itself
 * still reach the service, which lets it look at a run or cancel it while the cards believe that
 * they are offline.
 */
function setOnline(isConnected: boolean) {
  mockReachability = { ...mockReachability, isConnected };
  // The copy keeps the loop stable when a listener subscribes or unsubscribes while it is being
  // called.
  for (const listener of [...mockListeners]) listener(mockReachability);
}

jest.setTimeout(30_000);

let screen: Awaited<ReturnType<typeof startTestChat>>;
const stops: Stop[] = [];

afterEach(async () => {
  // `splice(0)` empties the list while handing over its functions, so the next test starts without
  // them. Cards must stop before the users change, and the screen goes last because cards may
  // still use its service.
  stopAll(stops.splice(0))();
  // A card with something under way goes on until its user has left.
  for (const userId of ['ines', null]) noteSignedInUser(userId);
  await screen.stop();
});

/** A chat whose reply plans three steps, of which the second fails at its first attempt. */
async function draftPlan(options = {}) {
  screen = await startTestChat(options);
  await say(screen.chat, 'shaky');
  await untilSettled(screen.chat);
  const reply = screen.chat.messages.getMessages().at(-1);
  const place = { chatId: chatIdOf(screen.chat), messageId: reply?.id ?? null };
  const stored = parsePlanFromMessage(reply?.content ?? '') as StoredPlan;
  const canvas = createCanvasController();

  /** From the reply as it was drafted: lists hold old copies for long. */
  function show(changes: Partial<StoredPlan> = {}) {
    const input = { ...stored, ...changes, isStreaming: false };
    const card = planCardOf(place, input);
    const stop = showPlanCard(card, canvas);
    // If `planCardOf` returns a card that it already had, this is what gives it the new input. It
    // comes after `showPlanCard`, so the card takes it in while on display.
    card.input.set(input);
    stops.push(stop);
    return { card, stop };
  }
  return { show, canvas, ...place };
}

const untilState = (card: PlanCardSession, state: string) =>
  until(() => card.state.snapshot().runState === state);
const untilAsked = (card: PlanCardSession) =>
  until(() => card.state.snapshot().outputs.office?.status === 'needs_input');
const tryAgain = { answers: [{ id: 'next', answer: 'Call once more' }], skipAll: false };

// Each row has the way in which the run is followed, the options of the test chat, and whether a
// new card takes over while the step is asking.
test.each([
  ['its stream', {}, false],
  ['polling after a 202', { detachedPlans: true }, false],
  ['polling a service that reads late', { detachedPlans: true, readsLag: 1000 }, false],
  ['a new card', {}, true],
])('a run is followed to its end by %s, and started once', async (_, options, isNewCard) => {
  const { show } = await draftPlan(options);
  const told: string[] = [];
  stops.push(onAppEvent('plan-run-state-changed', ({ status }) => told.push(status)));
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
  // Subscribed after the answer was accepted, so an open question seen from here on means that
  // stale data has brought it back.
  stops.push(card.state.subscribe(() => openQuestionOf(card.state.snapshot(), 'office') && askedAgain()));
  await untilState(card, 'completed');
  expect(askedAgain).not.toHaveBeenCalled();
  expect(card.state.snapshot().outputs.__synthesis__?.output).toMatch(/is worked out/);
  expect(screen.sentTo(/plan\/execute/)).toHaveLength(1);
  // A state may be told more than once. The set drops repeats but keeps the order of first
  // appearance, so "running" must still come before "completed".
  expect([...new Set(told)]).toEqual(['running', 'completed']);
});

test('a refused run fails, and a refused answer leaves its question open', async () => {
  const { card } = (await draftPlan()).show();
  // A refusal is a clear answer. If the start were marked as lost on the way, the card would treat
  // a run that doesn't exist as one that it has to look for.
  const seemedLost = jest.fn();
  const stopWatching = card.state.subscribe(() => {
    const { run } = card.state.snapshot();
    if (run?.status === 'starting' && run.isLost) seemedLost();
  });
  await screen.fault({ path: '/api/chat/plan/execute', status: 402 });
  runPlan(card);
  await untilState(card, 'failed');
  stopWatching();
  expect(seemedLost).not.toHaveBeenCalled();

  await screen.fault({ path: '/api/chat/plan/execute', status: 500 });
  runPlan(card);
  await untilState(card, 'failed');
  expect(card.state.snapshot().error).toBe('Something went wrong. Please try again.');

  runPlan(card);
  await untilAsked(card);
  // Refuses the answer to the question, not the start of the run, which is already under way. The
  // card must keep the question open so that the user can send the answer again.
  await screen.fault({ method: 'POST', path: '/api/chat/plan/runs', status: 500 });
  await answerStepClarification(card, 'office', tryAgain);
  expect(card.state.snapshot()).toMatchObject({
    questions: { office: { answer: { status: 'refused' } } },
    outputs: { office: { clarification: { status: 'pending' } } },
  });

  // The cancel ends the step that was asking as failed, but must not touch the completed step
  // before it.
  await cancelPlanRun(card);
  expect(card.state.snapshot()).toMatchObject({
    runState: 'failed',
    outputs: { papers: { status: 'completed' }, office: { status: 'failed' } },
  });
});

test('step by step, a new card finds the pause and goes on from it', async () => {
  const { show } = await draftPlan();
  const first = show();
  runPlan(first.card, 'step_by_step');
  await untilState(first.card, 'paused');
  first.stop();

  // This card gets the reply as it was drafted, which says nothing of a run, so it has to learn of
  // the pause from the service.
  const { card } = show();
  await untilState(card, 'paused');
  // Indexes start at 0, so the second of the three steps has index 1.
  expect(card.state.snapshot().pause).toMatchObject({ nextStepKey: 'office', nextStepIndex: 1 });
  runPlan(card, 'auto', 'office');
  await untilAsked(card);
  expect(card.state.snapshot().outputs.papers?.status).toBe('completed');
});

test('the edits of two devices both stand, and the last is sent when the card goes', async () => {
  const { card, stop } = (await draftPlan()).show();
  const titlesOf = ({ state }: PlanCardSession) => state.snapshot().plan.steps.map(({ title }) => title);
  // Made with `createPlanCard`, this is a separate card for the same message with its own state
  // and saver, so it knows nothing of the edits made in the first one.
  const elsewhere = createPlanCard(card, card.input.snapshot());
  updateStep(elsewhere, 'office', { title: 'Theirs' });
  await elsewhere.saver.flush();

  updateStep(card, 'papers', { title: 'One' });
  updateStep(card, 'papers', { title: 'Mine' });
  // The other device's plan arrives while the edit of this card is still unsaved. A merge by step
  // keeps "Mine" for the first and takes "Theirs" for the second; replacing the whole plan would
  // lose one of them.
  patch(card.input, { plan: elsewhere.state.snapshot().plan });
  await card.saver.flush();
  expect(titlesOf(card).slice(0, 2)).toEqual(['Mine', 'Theirs']);
  expect((await fetchStoredPlan(card))?.steps.map(({ title }) => title)).toEqual(titlesOf(card));

  // The first card isn't told of this edit through its input, so the run has to pick it up from
  // the service before it sends the plan.
  updateStep(elsewhere, 'sail', { title: 'Unheard of' });
  await elsewhere.saver.flush();
  runPlan(card);
  await untilAsked(card);
  expect(titlesOf(card)).toEqual(['Mine', 'Theirs', 'Unheard of']);
  expect(screen.sentTo(/plan\/execute/)[0].plan.steps[2].title).toBe('Unheard of');
  await cancelPlanRun(card);
  resetRun(card);

  updateStep(card, 'papers', { title: 'Last' });
  stop();
  await until(() => card.saver.status.snapshot() === 'idle');
  // The first and third requests come from the other card: one before it knew of "Mine", one with
  // its edit of the last step. The second is this card's, and as two quick edits make one request,
  // "One" isn't sent. The fourth shows that stopping the card sends the edit that was waiting.
  expect(screen.sentTo(/plan\/persist/).map(({ plan }) => plan.steps[0].title)).toEqual([
    'Collect the papers',
    'Mine',
    'Mine',
    'Last',
  ]);
});

test('what the service has taken outlasts an old copy of the reply', async () => {
  const { show } = await draftPlan();
  const edited = show();
  updateStep(edited.card, 'papers', { title: 'Mine' });
  await edited.card.saver.flush();
  edited.stop();

  // `show` hands over the reply as it was drafted, with the first title of the step. The saved
  // title has to win over that copy, both in the card and in the plan that is sent.
  const run = show();
  runPlan(run.card);
  await untilAsked(run.card);
  expect(screen.sentTo(/plan\/execute/)[0].plan.steps[0].title).toBe('Mine');
  await answerStepClarification(run.card, 'office', tryAgain);
  await untilState(run.card, 'completed');
  run.stop();

  const { card } = show();
  expect(card.state.snapshot()).toMatchObject({
    runState: 'completed',
    plan: { steps: { 0: { title: 'Mine' } } },
  });
  // Resetting clears the run but must not fall back to the plan in the old reply.
  resetRun(card);
  expect(card.state.snapshot()).toMatchObject({
    runState: 'idle',
    plan: { steps: { 0: { title: 'Mine' } } },
  });
});

test('the row of an earlier edit doesn’t undo the last one, and somebody else’s edit shows', async () => {
  const { card } = (await draftPlan()).show();
  const { plan } = card.input.snapshot();
  const withTitle = (title: string) => withStep(plan, 'papers', { title, edited_at: 1 });
  const titleOf = () => card.state.snapshot().plan.steps[0]?.title;
  for (const title of ['One', 'Two']) {
    updateStep(card, 'papers', { title });
    await card.saver.flush();
  }
  // The first "One" is a late row of the card's own earlier edit, so "Two" stays. "Theirs" isn't
  // from this card and is shown. After that the same "One" counts as a new change, which gives
  // Two, Two, Theirs, One.
  const shown = ['One', 'Two', 'Theirs', 'One'].map((title) => {
    patch(card.input, { plan: withTitle(title) });
    return titleOf();
  });
  expect(shown).toEqual(['Two', 'Two', 'Theirs', 'One']);
});

test('an idle card takes up a run that another device has started, and keeps what is being written', async () => {
  const { card } = (await draftPlan()).show();
  const elsewhere = createPlanCard(card, card.input.snapshot());
  runPlan(elsewhere);
  await untilAsked(elsewhere);
  const stepOutputs = { papers: elsewhere.state.snapshot().outputs.papers };

  // An open editor holds the card back from taking up the run. The new outputs arrive meanwhile,
  // and closing the sheet lets the card follow.
  patch(card.state, { sheet: { kind: 'editor', key: 'papers' } });
  patch(card.input, { stepOutputs });
  expect(card.state.snapshot().runState).toBe('idle');
  patch(card.state, { sheet: null });
  await untilAsked(card);
  expect(card.state.snapshot().runState).toBe('running');
  cancelPlanRun(elsewhere);
});

test('a run starts with a refused token, and takes answers though its id is hidden', async () => {
  const { card } = (await draftPlan()).show();
  // Taken before the spy is installed, since the mock would otherwise call itself. Other headers
  // are still read as usual.
  const get = Headers.prototype.get;
  const hiding = jest.spyOn(Headers.prototype, 'get').mockImplementation(function (this: Headers, name) {
    return name === 'X-Plan-Run-Id' ? null : get.call(this, name);
  });
  await screen.fault({ path: '/api/chat/plan/execute', expireToken: true });
  runPlan(card);
  await untilAsked(card);
  // The questions reach the state separately from the step's status, and drafts can be changed
  // once they are there.
  await until(() => card.state.snapshot().questions.office);
  hiding.mockRestore();

  changeStepDrafts(card, 'office', () => ({ next: { selected: [], text: 'C', files: [] } }));
  // The draft is kept but not sent, so it counts as unsent work of the user until the answer goes
  // out.
  expect(card.state.snapshot().questions.office?.answer).toEqual({ status: 'held' });
  expect(unsentOfUser()).toMatchObject([{ kind: 'form', state: 'waiting' }]);
  await answerStepClarification(card, 'office', tryAgain);
  await untilState(card, 'completed');
  // The card sent an answer itself, so its earlier draft "C" must not turn up as late text when
  // the step goes on.
  expect(card.typed.late.snapshot()).toBe('');
});

test('a run asks its question though a proxy hands the stream over only as a whole', async () => {
  const { card } = (await draftPlan()).show();
  const { fetch } = globalThis;
  globalThis.fetch = async (...request) => {
    const response = await fetch(...request);
    // Reading a copy to its end holds the response back until the whole stream has arrived, while
    // the response itself stays unread for the card. The question therefore has to reach the card
    // in another way.
    if (/plan.execute/.test(String(request[0]))) await response.clone().text();
    return response;
  };
  stops.push(() => {
    globalThis.fetch = fetch;
  });
  await screen.fault({ path: '/api/chat/plan/runs/active', status: 503 });
  const { setTimeout } = globalThis;
  // Timers of 8000 ms fire after 500 ms and others keep their delay, which shortens the test
  // without changing the order of the rest. The real function is taken beforehand so that the mock
  // doesn't call itself.
  const hurrying = jest
    .spyOn(globalThis, 'setTimeout')
    .mockImplementation((task, delay) => setTimeout(task, delay === 8000 ? 500 : delay));
  runPlan(card);
  await untilAsked(card);
  hurrying.mockRestore();
  await answerStepClarification(card, 'office', tryAgain);
  await untilState(card, 'completed');
});

test('an edit that can’t be saved stays in the card, and goes out when the chat comes back', async () => {
  const { show } = await draftPlan();
  const first = show();
  // The fault has to outlast both flushes below. Otherwise the edit would be saved before the card
  // goes, and its return would prove nothing.
  await screen.fault({ path: '/api/chat/plan/persist', status: 503, times: 6 });
  updateStep(first.card, 'papers', { title: 'Mine' });
  await first.card.saver.flush();
  first.stop();
  await first.card.saver.flush();
  expect(first.card.saver.status.snapshot()).toBe('unsaved');
  expect(unsentOfUser()).toContainEqual(expect.objectContaining({ kind: 'plan', state: 'sending' }));

  // Showing the card again is enough to send the edit: the test makes no further edit and calls no
  // flush.
  const { card } = show();
  expect(card.state.snapshot().plan.steps[0]?.title).toBe('Mine');
  await until(() => card.saver.status.snapshot() === 'idle');
  expect(screen.sentTo(/plan\/persist/).at(-1).plan.steps[0].title).toBe('Mine');
  expect(unsentOfUser()).toEqual([]);
});

test.each([
  ['while their user is signed out', false],
  ['after a restart', true],
])('a note to a run and an answer to its step wait in their fields %s', async (_, isRestart) => {
  const { show, canvas } = await draftPlan({ readsLag: 1000 });
  const first = show();
  const user = signedInUserId();
  runPlan(first.card);
  await untilAsked(first.card);
  first.card.typed.note.set('Keep it cheap');
  await until(() => first.card.state.snapshot().questions.office);
  const answer = { next: { selected: [], text: 'Write to them', files: [] } };
  changeStepDrafts(first.card, 'office', () => answer);
  // The user leaves while the card is still on display, and the card stops afterwards. The note
  // and the draft must survive in this order too, and come back for the same user.
  noteSignedInUser(null);
  first.stop();
  noteSignedInUser(user);
  // For a restart the card is built directly instead of through `planCardOf`, so it can't be one
  // that was kept in memory. The old card serves as the place, since it has the ids of the chat
  // and the message.
  const card = isRestart ? createPlanCard(first.card, first.card.input.snapshot()) : show().card;
  if (isRestart) stops.push(showPlanCard(card, canvas));
  await untilAsked(card);
  expect(card.typed.note.snapshot()).toBe('Keep it cheap');
  expect(card.state.snapshot()).toMatchObject({
    expandedKey: 'office',
    questions: { office: { drafts: answer, answer: { status: 'held' } } },
  });
  cancelPlanRun(card);
});

test('an answer that is being written when another device answers stays to be copied', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card);
  await untilAsked(card);
  await until(() => card.state.snapshot().questions.office);
  changeStepDrafts(card, 'office', () => ({ next: { selected: [], text: 'Write to them', files: [] } }));
  const runId = runIdOf(card.state.snapshot()) ?? '';
  // Goes straight to the service, as another device would, so this card isn't the one sending. Its
  // own draft then has no question left to answer and moves to the late text.
  await submitPlanClarifyAnswers(runId, { stepKey: 'office', answers: tryAgain.answers, skip: false });
  await until(() => card.typed.late.snapshot());
  expect(card.typed.late.snapshot()).toBe('Write to them');
  expect(unsentOfUser()).toMatchObject([{ kind: 'form', state: 'waiting' }]);
  await untilState(card, 'completed');
});

test('an edit that another device’s run has overtaken stays to be copied, and the run is shown', async () => {
  const { card } = (await draftPlan()).show();
  const elsewhere = createPlanCard(card, card.input.snapshot());
  patch(card.state, { sheet: { kind: 'editor', key: 'sail' } });
  runPlan(elsewhere);
  await untilAsked(elsewhere);
  // The card is still idle because its sheet is open, so it accepts the edit although the other
  // run has already begun with the old plan.
  updateStep(card, 'sail', { title: 'Mine' });
  patch(card.state, { sheet: null });
  await untilAsked(card);
  expect(card.typed.late.snapshot()).toBe('Mine');
  // The overtaken edit may not remain in the plan, neither on the card nor in the service. Both
  // must have the title that the run was started with, and "Mine" is left as late text alone.
  for (const plan of [card.state.snapshot().plan, await fetchStoredPlan(card)])
    expect(plan?.steps[2]?.title).toBe(card.input.snapshot().plan.steps[2]?.title);
  cancelPlanRun(elsewhere);
});

test('an edit that a sign-out has overtaken goes out when its user is back', async () => {
  const { show } = await draftPlan();
  const first = show();
  const user = signedInUserId();
  updateStep(first.card, 'papers', { title: 'Mine' });
  // The sign-out follows the edit without any wait between them, so the edit is still unsaved when
  // its user leaves.
  noteSignedInUser(null);
  first.stop();
  noteSignedInUser(user);
  const { card } = show();
  expect(card.state.snapshot().plan.steps[0]?.title).toBe('Mine');
  await until(() => card.saver.status.snapshot() === 'idle');
  expect((await fetchStoredPlan(card))?.steps[0]?.title).toBe('Mine');
});

test.each([
  ['its answer was lost', { loseAnswer: true }],
  ['the card went out of sight on a slow line', { delay: 300 }],
])('a run that the service took is followed although %s, and can be stopped', async (_, fault) => {
  const { show } = await draftPlan();
  const first = show();
  await screen.fault({ path: '/api/chat/plan/execute', ...fault });
  runPlan(first.card);
  // In the second case the start is held up for 300 ms and still on its way here. The next card
  // has to find the run instead of starting another, which the count of requests below confirms.
  first.stop();
  const { card } = show();
  await untilAsked(card);
  expect(card.state.snapshot()).toMatchObject({ runState: 'running', error: null });
  expect(screen.sentTo(/plan\/execute/)).toHaveLength(1);

  cancelPlanRun(card);
  await until(async () => !(await fetchActivePlanRun(card)));
});

test('a run that has ended by the time the line is back isn’t started again', async () => {
  const { card } = (await draftPlan()).show();
  await screen.fault({ path: '/api/chat/plan/execute', loseAnswer: true });
  runPlan(card);
  await until(() => screen.sentTo(/plan\/execute/).length > 0);
  setOnline(false);
  // Repeats until the service has a run, then cancels it directly. The card believes that it is
  // offline meanwhile, so on its return it finds a run that is already over and must not take this
  // for a start that failed to arrive.
  await until(async () => {
    const run = await fetchActivePlanRun(card);
    if (run) await requestPlanRunCancel(run.id);
    return run;
  });
  setOnline(true);
  await untilState(card, 'failed');
  expect(screen.sentTo(/plan\/execute/)).toHaveLength(1);
});

const execute = '/api/chat/plan/execute';
const anyRun = '/api/chat/plan/runs';
const untilRun = (card: PlanCardSession) => until(() => fetchActivePlanRun(card));

/** When "Cancel" is pressed, and what is wrong with the line before and after. */
test.each<
  [
    string,
    {
      /**
       * Options for the test chat, such as reads that lag behind.
       */
      user?: object;
      /**
       * The fault that is set before the run is started.
       */
      before?: object;
      /**
       * What to wait for before cancelling. Without it, the cancel follows as soon as the start
       * has been sent.
       */
      press?: (card: PlanCardSession) => unknown;
      /**
       * A fault that is set just before the cancel, or a lost connection, with "reload" also
       * replacing the card.
       */
      after?: object | 'offline' | 'reload';
    },
  ]
>([
  ['before the service has answered', { before: { path: execute, delay: 1200 } }],
  ['when the answer to the start is lost', { before: { path: execute, loseAnswer: true }, press: untilRun }],
  ['when the line breaks before the start arrives', { before: { path: execute, cut: 0 } }],
  ['when the line breaks during the answer', { before: { path: execute, cut: 300 }, press: untilRun }],
  [
    'when the line breaks while the service reads late',
    { user: { readsLag: 1000 }, before: { path: execute, cut: 300 }, press: untilRun },
  ],
  ['while it works', { press: untilAsked }],
  [
    'while the service refuses for a moment',
    { press: untilAsked, after: { path: anyRun, status: 503, times: 5 } },
  ],
  [
    'when the answer to that is lost',
    { press: untilAsked, after: { path: anyRun, loseAnswer: true, times: 2 } },
  ],
  ['without a line', { press: untilAsked, after: 'offline' }],
  ['without a line, before a reload', { press: untilAsked, after: 'reload' }],
  ['before a reload and the answer', { before: { path: execute, delay: 1200 }, after: 'reload' }],
])(
  'a run that is cancelled %s ends, and its card says so no sooner',
  async (_, { user: options, before, press, after }) => {
    const { show } = await draftPlan(options);
    let { card, stop } = show();
    if (before) await screen.fault(before);
    runPlan(card);
    // Makes sure that the start has left the device. A cancel before that is a different case, in
    // which nothing is sent at all.
    await until(() => screen.sentTo(/plan\/execute/).length > 0);
    await press?.(card);
    // Set after the wait, so that the fault meets the cancel and not the requests that led up to
    // it. Both string values take the connection away.
    if (typeof after === 'object') await screen.fault(after);
    else if (after) setOnline(false);

    // Not awaited, because the card must say at once that it is cancelling while its run still
    // counts as running.
    void cancelPlanRun(card);
    expect(card.state.snapshot()).toMatchObject({ runState: 'running', run: { status: 'cancelling' } });
    if (after === 'reload') {
      const user = signedInUserId();
      // The cancel gets a moment before the user leaves, so that the next card can find it.
      await wait(50);
      noteSignedInUser(null);
      stop();
      noteSignedInUser(user);
      ({ card, stop } = show());
      await until(() => card.state.snapshot().run?.status === 'cancelling');
    }
    if (after === 'offline' || after === 'reload') {
      await wait(100);
      // The whole value is compared: without a connection the card may not claim that the run has
      // ended, nor forget that it is being cancelled.
      expect(card.state.snapshot().run).toEqual({ status: 'cancelling' });
      setOnline(true);
    }
    await untilState(card, 'failed');
    expect(card.state.snapshot().error).toBe('Cancel');
    expect(await fetchActivePlanRun(card)).toBeNull();
    // Longer than the 1200 ms by which some rows delay the start and the lag of 1000 in another,
    // so a start that arrives late or a stale read would show up in the checks below.
    await wait(1500);
    expect([await fetchActivePlanRun(card), card.state.snapshot().runState]).toEqual([null, 'failed']);
    // Steps without an error add nothing to the list. Those with one must name the cancel and not
    // a broken stream or a failed request.
    const errors = Object.values(card.state.snapshot().outputs).flatMap((output) => output?.error ?? []);
    expect(errors.filter((error) => error !== 'Cancel')).toEqual([]);
    expect(screen.sentTo(/plan\/execute/)).toHaveLength(1);
  },
);

test('what a run has done before it could be cancelled isn’t offered again', async () => {
  const { card } = (await draftPlan({ pace: 0.3 })).show();
  runPlan(card);
  await until(() => runIdOf(card.state.snapshot()));
  // The cancel can't get through while the card is offline, so the run goes on and completes its
  // first step in the meantime.
  setOnline(false);
  void cancelPlanRun(card);
  await until(async () => (await fetchActivePlanRun(card))?.steps.office?.status === 'needs_input');
  setOnline(true);
  await untilState(card, 'failed');
  const { plan, outputs } = card.state.snapshot();
  // The first step was completed before the cancel arrived, so resuming begins at index 1, the
  // second step. An index of 0 would mean that the card missed what was done while it was offline.
  expect(findResumeIndex(plan, outputs)).toBe(1);
});

test('a cancelled run is over, though the answer to its start comes only now', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card);
  await untilAsked(card);
  // The promise runs its function at once, so `answer` already settles `held` by the time the
  // cancel is called.
  let answer = (_runId: string | null) => {};
  const held = new Promise<string | null>((resolve) => {
    answer = resolve;
  });
  const run = await cancelRun(card, held);
  // The cancel has finished by now without this id. Its late arrival must not leave behind a
  // cancel that still waits to be carried out.
  answer(run?.id ?? null);
  await wait(50);
  expect([run?.status, await findCancel(card)]).toEqual(['aborted', null]);
});

test('a run that was cancelled in a tab that has closed since ends once the line is back', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card);
  await untilAsked(card);
  const order = { chatId: card.chatId, runId: runIdOf(card.state.snapshot()), at: Date.now(), before: null };
  setOnline(false);
  // Writes the record of a cancel as a tab that has closed would have left it. The card isn't
  // told; it has to find the record when the connection returns.
  await keptRecords(PLAN_CANCEL_PREFIX, { days: 1 }).at(`${card.messageId}`).write(order);
  setOnline(true);
  await untilState(card, 'failed');
  expect(await fetchActivePlanRun(card)).toBeNull();
});

test('a run whose id nobody knows is found on a device whose clock is slow', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card);
  await untilRun(card);
  const run = await fetchActivePlanRun(card);
  // Five minutes are 300000 ms. The mocked service time is that far ahead of the device, and the
  // cancel's time lies equally far back, so adding the difference gives the present. Without it,
  // the cancel would seem to be older than the run that it is meant for.
  const slowMs = 5 * 60_000;
  jest.spyOn(serviceClock, 'serviceTime').mockImplementation(async () => Date.now() + slowMs);
  const ended = await cancelRun(card, Promise.resolve(null), { at: Date.now() - slowMs });
  expect([ended?.id, ended?.status]).toEqual([run?.id, 'aborted']);
});

test('a run that is cancelled before anything was sent never starts', async () => {
  const { card } = (await draftPlan()).show();
  setOnline(false);
  runPlan(card);
  expect(card.state.snapshot().run).toEqual({ status: 'starting', before: null });
  // Awaited while still offline: as no start was sent, the cancel has nothing to ask the service
  // and can finish without a connection.
  await cancelPlanRun(card);
  expect(card.state.snapshot().runState).toBe('failed');
  setOnline(true);
  // Time for a start that was still waiting for the connection to go out, which would show in the
  // list of requests.
  await wait(200);
  expect(screen.sentTo(/plan\/execute/)).toEqual([]);
});

test('a refused start joins the run that is in its way', async () => {
  const { card } = (await draftPlan()).show();
  const onAnotherDevice = createPlanCard(card, card.input.snapshot());
  runPlan(onAnotherDevice);
  await untilAsked(onAnotherDevice);
  // The service already has a run for this message and refuses a second one. The card must follow
  // the existing run instead of showing the refusal as an error.
  runPlan(card);
  await untilAsked(card);
  expect(card.state.snapshot()).toMatchObject({ runState: 'running', error: null });
  cancelPlanRun(onAnotherDevice);
});

test('a note whose answer is lost reaches the run once', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card);
  await untilAsked(card);
  const runId = runIdOf(card.state.snapshot()) ?? '';
  await screen.fault({ path: `/api/chat/plan/runs/${runId}/steer`, loseAnswer: true });
  // A result of null means that the note was taken, so the lost answer may not be reported as a
  // failure.
  expect(await sendSteeringNote(card, runId, 'Keep it cheap')).toBeNull();
  // An expected array must match in length too, so a note that was sent twice would fail here.
  expect((await fetchPlanRun(runId)).steering).toMatchObject([{ text: 'Keep it cheap' }]);
});

test('while the plan is being amended it can neither be edited nor run', async () => {
  const { card } = (await draftPlan()).show();
  await screen.fault({ path: '/api/chat/plan/amend', delay: 100 });
  // Kept as a promise, so the edit and the start below fall into the 100 ms during which the
  // amendment is under way. Both must be ignored, not carried out later.
  const amending = amendPlan(card, 'Add a party');
  updateStep(card, 'papers', { title: 'Mine' });
  runPlan(card);
  expect(card.state.snapshot()).toMatchObject({ runState: 'idle', plan: card.input.snapshot().plan });
  await amending;
  expect(card.state.snapshot().plan.steps.at(-1)?.title).toBe('Add a party');
  updateStep(card, 'papers', { title: 'Mine' });
  expect(card.state.snapshot().plan.steps[0]?.title).toBe('Mine');
});

test.each([
  ['lost', { loseAnswer: true }],
  ['refused at first', { status: 503 }],
])('a plan whose amendment is %s is amended once, with what others have changed', async (_, fault) => {
  const { card } = (await draftPlan()).show();
  const elsewhere = createPlanCard(card, card.input.snapshot());
  updateStep(elsewhere, 'papers', { title: 'Theirs' });
  await elsewhere.saver.flush();
  updateStep(card, 'office', { title: 'Mine' });
  const { length } = card.state.snapshot().plan.steps;
  await screen.fault({ path: '/api/chat/plan/amend', ...fault });
  // A result other than null means that the amendment failed, and the user would then ask again.
  // Whether it took one call or two, the new step may be there just once.
  if (await amendPlan(card, 'Add a party')) expect(await amendPlan(card, 'Add a party')).toBeNull();
  const titles = card.state.snapshot().plan.steps.map(({ title }) => title);
  expect(titles).toHaveLength(length + 1);
  // The plan had three steps, so the added one stands at index 3. The other two titles show that
  // the amendment was made on top of both devices' edits.
  expect(titles).toMatchObject({ 0: 'Theirs', 1: 'Mine', [length]: 'Add a party' });
});

test('an amended plan is what runs next, though the service reads late', async () => {
  const { card } = (await draftPlan({ readsLag: 1000 })).show();
  // With lagging reads the drafted plan can't be fetched at first. Waiting for it makes sure that
  // what the service returns later can be the plan from before the amendment.
  await until(() => fetchStoredPlan(card));
  await amendPlan(card, 'Add a party');
  runPlan(card);
  await untilAsked(card);
  expect(screen.sentTo(/plan\/execute/)[0].plan.steps.at(-1)?.title).toBe('Add a party');
  cancelPlanRun(card);
});

test('an edit that a run has taken along stays for its next step, though the service reads late', async () => {
  const { card } = (await draftPlan({ readsLag: 1000 })).show();
  await until(() => fetchStoredPlan(card));
  updateStep(card, 'office', { title: 'Mine' });
  // The edit isn't saved beforehand, so it travels with the start of the run. A stale read at the
  // pause must not take it away from the plan that the second start sends.
  runPlan(card, 'step_by_step');
  await untilState(card, 'paused');
  runPlan(card, 'step_by_step', 'office');
  await until(() => screen.sentTo(/plan\/execute/).length === 2);
  expect(screen.sentTo(/plan\/execute/)[1].plan.steps[1].title).toBe('Mine');
  cancelPlanRun(card);
});

test('an alternative takes along what was edited since the service was asked for it', async () => {
  const { card } = (await draftPlan()).show();
  const asked = card.state.snapshot().plan;
  updateStep(card, 'papers', { title: 'Mine' });
  // The last argument is the plan for which the alternative was made, which tells its changes
  // apart from the user's. The first step differs from it just in the card, so "Mine" stays; the
  // second differs in the alternative, so "Other" is taken; the third is the same in both.
  takeAlternative(card, withStep(asked, 'office', { depends_on: ['papers'], title: 'Other' }), asked);
  expect(card.state.snapshot().plan.steps).toMatchObject([
    { title: 'Mine' },
    { title: 'Other', depends_on: ['papers'] },
    { title: asked.steps[2]?.title },
  ]);
});

test('only the run that makes one item of a fan-out again names it', async () => {
  const { card } = (await draftPlan()).show();
  retryFanoutItem(card, 'sail', 'shot-2');
  await untilState(card, 'completed');
  // The next run starts after the saver is idle, so a plan that was saved with the single item in
  // it would show in the second request.
  await until(() => card.saver.status.snapshot() === 'idle');
  runPlan(card);
  await untilAsked(card);
  const sent = screen.sentTo(/plan\/execute/).map(({ plan }) => plan.steps[2].fanout_only);
  expect(sent).toEqual([['shot-2'], undefined]);
  cancelPlanRun(card);
});

test('what was being written for a plan doesn’t stay behind where nobody can reach it', async () => {
  const { show, chatId } = await draftPlan();
  const { chat } = screen;
  const unsentWords = () => unsentOfUser().filter(({ kind }) => kind === 'form');
  show().card.typed.instruction.set('Keep it cheap');
  expect(unsentWords()).toHaveLength(1);
  regenerateLastReply(chat);
  // A new reply replaces the plan's message and its card, so the instruction moves to the chat's
  // draft and no longer counts as unsent work of a form.
  expect([chat.draft.text(), unsentWords()]).toEqual(['Keep it cheap', []]);
  await untilSettled(chat);

  show().card.typed.instruction.set('Make it blue');
  expect(unsentWords()).toHaveLength(1);
  // With the replies gone, the second instruction is dropped and not added to the draft, which
  // still has the first one alone.
  emitAppEvent('replies-gone', { chatId: `${chatId}` });
  expect([chat.draft.text(), unsentOfUser()]).toEqual(['Keep it cheap', []]);
});

test('a run that is stopped at a pause stays stopped', async () => {
  const { show } = await draftPlan();
  const first = show();
  runPlan(first.card, 'step_by_step');
  await untilState(first.card, 'paused');
  const stepOutputs = first.card.state.snapshot().outputs;
  await cancelPlanRun(first.card);
  // A cancel at a pause gives "stopped", unlike the "failed" of a run that was cancelled while it
  // worked.
  expect(first.card.state.snapshot().runState).toBe('stopped');
  first.stop();

  // The new card gets the outputs from the pause, which look like a run that could go on. It must
  // still come out as stopped.
  const { card } = show({ stepOutputs });
  await untilState(card, 'stopped');
});

test.each(['followed', 'cancelled'])(
  'a next step whose start gets no answer is %s, though the service still tells of the pause',
  async (what) => {
    const { card } = (await draftPlan({ readsLag: 1000 })).show();
    runPlan(card, 'step_by_step');
    await untilState(card, 'paused');
    // As long as the lag of the reads, so the pause is what the service tells of when the next
    // step is started.
    await wait(1000);
    await screen.fault({ path: execute, loseAnswer: true });
    runPlan(card, 'auto', 'office');
    await until(() => screen.sentTo(/plan\/execute/).length === 2);
    // Just the first case waits for the run to be followed. The other cancels while the card has
    // no answer to its start and the service may still report the pause. In both, no run may be
    // left at the end.
    if (what === 'followed') await untilAsked(card);
    await cancelPlanRun(card);
    await wait(1000);
    expect(await fetchActivePlanRun(card)).toBeNull();
  },
);

test('a card that comes back goes on from where another device has paused', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card, 'step_by_step');
  await untilState(card, 'paused');
  setOnline(false);
  const elsewhere = createPlanCard(card, card.input.snapshot());
  runPlan(elsewhere, 'step_by_step', 'office');
  setOnline(true);
  await untilAsked(elsewhere);
  await answerStepClarification(elsewhere, 'office', tryAgain);
  await untilState(elsewhere, 'paused');
  // Losing the connection and getting it back makes the first card look again. It must then move
  // on from its own pause before the second step to the later one before the third.
  setOnline(false);
  setOnline(true);
  await until(() => card.state.snapshot().outputs.office?.status === 'completed');
  expect(card.state.snapshot()).toMatchObject({ runState: 'paused', pause: { nextStepKey: 'sail' } });
});

test('a cancel at a pause ends the run by which another device has gone on', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card, 'step_by_step');
  await untilState(card, 'paused');
  const elsewhere = createPlanCard(card, card.input.snapshot());
  runPlan(elsewhere, 'auto', 'office');
  await untilAsked(elsewhere);
  // This card still shows the pause and doesn't know the id of the newer run, yet its cancel must
  // end that run and not just the part that it started itself.
  await cancelPlanRun(card);
  expect(await fetchActivePlanRun(card)).toBeNull();
});

test('steps change the canvas once for each time that they run; old ones, and those on top of the user’s words, only suggest', async () => {
  const { show, canvas, chatId, messageId } = await draftPlan();
  canvas.showChat(chatId);
  stops.push(() => canvas.showChat(null));
  const id = `plan-${messageId}-papers`;
  const code = () => canvas.state.snapshot().workspace.tabs.find((tab) => tab.id === id)?.code;
  // The first step opens a document and the second rewrites it, so the text passed in shows which
  // run of the second step has reached the canvas.
  const outputs = (text: string): StepOutputs => ({
    papers: { status: 'completed', output: '[CANVAS_OPEN markdown title="Papers"]\n# Draft' },
    office: { status: 'completed', output: `[CANVAS_REWRITE]\n# ${text}\n[/CANVAS_REWRITE]` },
  });

  // An edit is meant for the document of the step before it, not for what the canvas happens to show.
  await until(() => !canvas.state.snapshot().isLoading);
  canvas.openArtifact({ id: 'other', type: 'markdown', title: 'Other', code: '# Other' });
  const first = show({ stepOutputs: outputs('Old') });
  // These outputs were there before the card was shown, so the rewrite is offered as a suggestion
  // and the code stays "# Draft".
  await until(() => canvas.state.snapshot().reviewSuggestions[id]);
  expect(code()).toBe('# Draft');
  canvas.updateCode(id, '# Mine');
  canvas.clearReviewSuggestion(id);
  first.stop();

  const { card } = show({ stepOutputs: outputs('Old') });
  // The marks tell which outputs the canvas has already had. Waiting for them, and a moment
  // longer, makes sure that the absence of a second suggestion isn't just a matter of looking too
  // early.
  await card.marks.load();
  await wait(50);
  expect([code(), canvas.state.snapshot().reviewSuggestions[id]]).toEqual(['# Mine', undefined]);

  // Running the step again makes its output count as new, but the document now has the user's "#
  // Mine", so "New" may still be no more than a suggestion.
  runPlan(card, 'auto', 'office');
  await untilAsked(card);
  patch(card.state, { outputs: outputs('New') });
  await until(() => canvas.state.snapshot().reviewSuggestions[id]);
  expect(code()).toBe('# Mine');
  // After accepting, the document no longer holds words of the user that a step could overwrite,
  // so the rewrite by the third step goes in directly.
  acceptReviewSuggestion(canvas, id);
  patch(card.state, { outputs: { ...outputs('New'), sail: outputs('Newer').office } });
  await until(() => code() === '# Newer');
});

test.each([
  ['agent', false],
  ['code', true],
])('a page of the mode %s opens by itself, and closed gives way to text: %s', async (mode, isOpen) => {
  const { show, canvas, chatId, messageId } = await draftPlan();
  canvas.showChat(chatId);
  stops.push(() => canvas.showChat(null));
  const { card } = show();
  await card.marks.load();
  const { plan } = card.state.snapshot();
  const output = '[CANVAS_OPEN html title="Papers"]\n<h1>Papers</h1>';
  patch(card.state, {
    plan: { ...plan, steps: plan.steps.map((step) => ({ ...step, mode })) },
    outputs: { papers: { status: 'completed', output } },
  });
  const id = `plan-${messageId}-papers`;
  await until(() => findCanvasTabForMessage(id, canvas.state.snapshot().workspace));
  expect(canvas.state.snapshot().workspace.isOpen).toBe(isOpen);
  canvas.closeTab(id);
  const inCard = () => documentInCard(canvas.state.snapshot().workspace, id, mode);
  // A page that opened by itself leaves no document in the card once it is closed, and one that
  // stayed shut does. For "agent" the document is there, for "code" it is undefined.
  expect(inCard() === undefined).toBe(isOpen);
  // The tab has to be back before it can be edited. After the user's change, the closed page shows
  // in the card for both modes, with the user's code.
  canvas.restoreClosedTab(id);
  canvas.updateCode(id, '<h1>Mine</h1>');
  canvas.closeTab(id);
  expect(inCard()).toMatchObject({ code: '<h1>Mine</h1>' });
});
