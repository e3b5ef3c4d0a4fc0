import { createCanvasController } from '@/canvas/stores/canvasController';
import { chatIdOf } from '@/chat/screen/stores/conversation/conversation';
import { sendChatTurn } from '@/chat/screen/stores/send/sendChatTurn';
import { onAppEvent } from '@/services/appEvents';
import { wait } from '@/services/timing';
import { patch, type Stop, stopAll } from '@/services/watchStores';
import { startTestChat, until, untilSettled } from '@/testing/testChatSession';
import { testPlan } from '@/testing/testPlans';
import type { StepOutputs } from '../data/run/stepOutputs';
import { parsePlanFromMessage, type StoredPlan } from '../data/storedPlan';
import { createPlanCard, type PlanCardSession } from './planCard';
import { updateStep } from './planEdits';
import { answerStepClarification, cancelPlanRun, runPlan } from './runControls';
import { startPlanCard } from './startPlanCard';

jest.setTimeout(30_000);

let screen: Awaited<ReturnType<typeof startTestChat>>;
const stops: Stop[] = [];

afterEach(async () => {
  stopAll(stops.splice(0))();
  await screen.stop();
});

/** A chat whose reply plans three steps, of which the second fails at its first attempt. */
async function draftPlan(options = {}) {
  screen = await startTestChat(options);
  await sendChatTurn(screen.chat, 'shaky');
  await untilSettled(screen.chat);
  const reply = screen.chat.messages.getMessages().at(-1);
  const place = { chatId: chatIdOf(screen.chat), messageId: reply?.id ?? null };
  const stored = parsePlanFromMessage(reply?.content ?? '') as StoredPlan;
  const canvas = createCanvasController();

  function show(changes: Partial<StoredPlan> = {}) {
    const card = createPlanCard(place, { ...stored, ...changes, isStreaming: false });
    const stop = startPlanCard(card, canvas);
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

test.each([
  ['its stream', {}, false],
  ['polling after a 202', { detachedPlans: true }, false],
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
  await untilState(card, 'completed');
  expect(card.state.snapshot().outputs.__synthesis__?.output).toMatch(/is worked out/);
  expect(screen.sentTo(/plan\/execute/)).toHaveLength(1);
  expect([...new Set(told)]).toEqual(['running', 'completed']);
});

test('a refused run fails, and a refused answer leaves its question open', async () => {
  const { card } = (await draftPlan()).show();
  await screen.fault({ path: '/api/chat/plan/execute', status: 500 });
  runPlan(card);
  await untilState(card, 'failed');
  expect(card.state.snapshot().error).toBe('Something went wrong. Please try again.');

  runPlan(card);
  await untilAsked(card);
  await screen.fault({ method: 'POST', path: '/api/chat/plan/runs', status: 500 });
  await answerStepClarification(card, 'office', tryAgain);
  expect(card.state.snapshot()).toMatchObject({
    answerErrors: { office: expect.any(String) },
    heldCountdowns: ['office'],
    outputs: { office: { clarification: { status: 'pending' } } },
  });

  cancelPlanRun(card);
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

  const { card } = show();
  await untilState(card, 'paused');
  expect(card.state.snapshot().pause).toMatchObject({ nextStepKey: 'office', nextStepIndex: 1 });
  runPlan(card, 'auto', 'office');
  await untilAsked(card);
  expect(card.state.snapshot().outputs.papers?.status).toBe('completed');
});

test('an incoming plan never replaces an edit, which is sent when the card goes', async () => {
  const { card, stop } = (await draftPlan()).show();
  const titleOf = () => card.state.snapshot().plan.steps[0]?.title;
  patch(card.input, { plan: testPlan('a') });
  expect(titleOf()).toBe('A');

  updateStep(card, 'a', { title: 'One' });
  updateStep(card, 'a', { title: 'Mine' });
  patch(card.input, { plan: testPlan('b') });
  await card.saver.flush();
  patch(card.input, { plan: testPlan('b') });
  expect(titleOf()).toBe('Mine');

  updateStep(card, 'a', { title: 'Last' });
  stop();
  await until(() => card.saver.status.snapshot() === 'idle');
  expect(screen.sentTo(/plan\/persist/).map(({ plan }) => plan.steps[0].title)).toEqual(['Mine', 'Last']);
});

test('steps change the canvas once for each time that they run, and old ones only suggest', async () => {
  const { show, canvas, chatId, messageId } = await draftPlan();
  canvas.showChat(chatId);
  stops.push(() => canvas.showChat(null));
  const id = `plan-${messageId}-papers`;
  const code = () => canvas.state.snapshot().workspace.tabs.find((tab) => tab.id === id)?.code;
  const outputs = (text: string): StepOutputs => ({
    papers: { status: 'completed', output: '[CANVAS_OPEN markdown title="Papers"]\n# Draft' },
    office: { status: 'completed', output: `[CANVAS_REWRITE]\n# ${text}\n[/CANVAS_REWRITE]` },
  });

  const first = show({ stepOutputs: outputs('Old') });
  await until(() => canvas.state.snapshot().reviewSuggestions[id]);
  expect(code()).toBe('# Draft');
  canvas.updateCode(id, '# Mine');
  canvas.clearReviewSuggestion(id);
  first.stop();

  const { card } = show({ stepOutputs: outputs('Old') });
  await card.marks.load();
  await wait(50);
  expect([code(), canvas.state.snapshot().reviewSuggestions[id]]).toEqual(['# Mine', undefined]);

  runPlan(card, 'auto', 'office');
  await untilAsked(card);
  patch(card.state, { outputs: outputs('New') });
  await until(() => code() === '# New');
});
