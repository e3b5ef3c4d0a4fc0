/*
 * Checks how the results of plan steps reach the canvas through `startStepCanvas`, with a real
 * canvas store and cards from `draftPlan`. The first test follows one document through old
 * results, a lost set of marks and a new run, so its parts depend on each other's order. The
 * second checks when a page opens by itself and what `documentInCard` returns after its tab is
 * closed.
 */
import { acceptReviewSuggestion } from '@/canvas/data/panel/review';
import { findCanvasTabForMessage } from '@/canvas/data/workspace/canvasWorkspace';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { until } from '@/testing/testChatSession';
import { draftPlan, stopPlanCards, stops, untilAsked } from '@/testing/testPlanCard';
import type { StepOutputs } from '../data/run/stepOutputs';
import { createPlanCard } from './planCard';
import { runPlan } from './runControls';
import { documentInCard, startStepCanvas } from './stepCanvas';

afterEach(stopPlanCards);

test('steps change the canvas once per run; changes that are old, or would replace the user’s text, are only suggested', async () => {
  const { show, canvas, chatId, messageId } = await draftPlan();
  canvas.showChat(chatId);
  stops.push(() => canvas.showChat(null));
  const id = `plan-${messageId}-papers`;
  const code = () => canvas.state.snapshot().workspace.tabs.find((tab) => tab.id === id)?.code;
  // Only `papers` creates a document. `office` has none of its own, so its rewrite looks back
  // through the earlier steps and lands in the tab of `papers`.
  const outputs = (text: string): StepOutputs => ({
    papers: { status: 'completed', output: '[CANVAS_OPEN markdown title="Papers"]\n# Draft' },
    office: { status: 'completed', output: `[CANVAS_REWRITE]\n# ${text}\n[/CANVAS_REWRITE]` },
  });

  // The edit has to change the document of the step before it, and not the one that the canvas shows.
  await until(() => !canvas.state.snapshot().isLoading);
  canvas.openArtifact({ id: 'other', type: 'markdown', title: 'Other', code: '# Other' });
  // These outputs are there when the card starts, so they count as already completed and the
  // rewrite arrives late. It becomes a suggestion, and the code stays "# Draft".
  const first = show({ stepOutputs: outputs('Old') });
  await until(() => canvas.state.snapshot().reviewSuggestions[id]);
  expect(code()).toBe('# Draft');
  canvas.updateCode(id, '# Mine');
  canvas.rejectReviewSuggestion(id);
  first.stop();

  const { card } = show({ stepOutputs: outputs('Old') });
  // Another device has the same documents, but not the marks of this one.
  await keyValueStore.removeItem(`marrowtide:planCanvasMarks:v1:${messageId}`);
  // Without marks, this card tries both steps again. The document is left alone because its tab
  // exists, and the edit because the tab remembers the digest of the rejected one.
  const cardElsewhere = createPlanCard(card, card.input.snapshot());
  stops.push(startStepCanvas(cardElsewhere, canvas));
  await cardElsewhere.canvasMarks.load();
  // The sync is deferred and should change nothing here, so there is no state to wait for, only
  // time to let it run.
  await wait(50);
  expect([code(), canvas.state.snapshot().reviewSuggestions[id]]).toEqual(['# Mine', undefined]);

  runPlan(card, 'auto', 'office');
  await untilAsked(card);
  // This result is new, but the tab holds the user's "# Mine", so the rewrite may only be
  // suggested.
  patch(card.state, { outputs: outputs('New') });
  await until(() => canvas.state.snapshot().reviewSuggestions[id]);
  expect(code()).toBe('# Mine');
  acceptReviewSuggestion(canvas, id);
  // `office` keeps its output and is already marked, so only the rewrite of `sail` is applied. It
  // goes in directly, as the user has accepted the text before it.
  patch(card.state, { outputs: { ...outputs('New'), sail: outputs('Newer').office } });
  await until(() => code() === '# Newer');
});

test.each([
  ['agent', true],
  ['code', true],
])(
  'beside steps of the mode %s, a page opens by itself, and is replaced by text once it is closed: %s',
  async (mode, isOpen) => {
    const { show, canvas, chatId, messageId } = await draftPlan();
    canvas.showChat(chatId);
    stops.push(() => canvas.showChat(null));
    const { card } = show();
    await card.canvasMarks.load();
    const { plan } = card.state.snapshot();
    const output = '[CANVAS_OPEN html title="Papers"]\n<h1>Papers</h1>';
    // The output arrives after the card has started, so it counts as new and the canvas may stay
    // open. For an already completed step, `syncSteps` would close it again.
    patch(card.state, {
      plan: {
        ...plan,
        steps: plan.steps.map((step) => ({ ...step, mode: step.key === 'papers' ? 'code' : mode })),
      },
      outputs: { papers: { status: 'completed', output } },
    });
    const id = `plan-${messageId}-papers`;
    await until(() => findCanvasTabForMessage(id, canvas.state.snapshot().workspace));
    expect(canvas.state.snapshot().workspace.isOpen).toBe(isOpen);
    canvas.closeTab(id);
    const inCard = () => documentInCard(canvas.state.snapshot().workspace, id);
    expect(inCard() === undefined).toBe(isOpen);
    canvas.restoreClosedTab(id);
    // The user's change is what keeps the document in the card after its tab is closed. Unchanged,
    // it gave `undefined` above.
    canvas.updateCode(id, '<h1>Mine</h1>');
    canvas.closeTab(id);
    expect(inCard()).toMatchObject({ code: '<h1>Mine</h1>' });
  },
);
