import { describeCode } from '@/canvas/data/artifactTitle';
import { isRenderableArtifactType } from '@/canvas/data/artifactType';
import { isSentWhole } from '@/canvas/data/edits/canvasContextBlock';
import { digestOfEdits, hasCanvasUpdate } from '@/canvas/data/edits/editMarkers';
import { extractCodeFromMarkdown } from '@/canvas/data/extractCode';
import { parseCanvasOpen } from '@/canvas/data/replies/canvasOpenMarker';
import { describeMarker } from '@/canvas/data/replies/replyArtifacts';
import { applyEditToTab } from '@/canvas/data/replies/replyEdits';
import { hasHandled, isChangedSinceDelivery, isEdited } from '@/canvas/data/workspace/canvasTabs';
import {
  activeTabOf,
  type CanvasWorkspace,
  findCanvasTabForMessage,
} from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { debounce } from '@/services/timing';
import { type Stop, stopAll, watch } from '@/services/watchStores';
import { countCompleted } from '../data/run/runState';
import { stepArtifactId } from '../data/steps/stepMedia';
import type { PlanCardSession } from './planCard';

/**
 * Opens the documents that a plan's steps create in the canvas, and applies their edits, each only once (see
 * `canvasMarks`).
 */
export function startStepCanvas(card: PlanCardSession, canvas: CanvasController): Stop {
  const { messageId, canvasMarks } = card;
  if (!messageId) return () => {};
  canvasMarks.noteCompleted(card.state.snapshot().outputs);
  void canvasMarks.load();

  // Deferred, because it changes the stores that it watches.
  const sync = debounce(() => syncSteps(card, canvas, messageId), 0);
  let completedCount = -1;
  return stopAll([
    watch([card.state], () => {
      const { plan, outputs } = card.state.snapshot();
      const lastCount = completedCount;
      completedCount = countCompleted(plan.steps, outputs);
      if (completedCount !== lastCount) sync();
    }),
    watch([canvas.state, canvasMarks.handled], sync),
    sync.cancel,
  ]);
}

/**
 * Returns the document that the card shows in place of a step's text, unless the user has closed it without changes.
 */
export function documentInCard(workspace: CanvasWorkspace, id: string) {
  const tab = findCanvasTabForMessage(id, workspace);
  if (!tab) return undefined;
  return workspace.tabs.includes(tab) || isChangedSinceDelivery(tab) ? tab : undefined;
}

type DoneStep = {
  key: string;
  mode: string;
  output: string;
  /** The ids of the step's own document and of earlier steps' documents. */
  idsNearestFirst: [string, ...string[]];
  /** Whether the step was already completed when the card was shown or found its run. */
  wasAlreadyCompleted: boolean;
};

function doneSteps({ state, canvasMarks }: PlanCardSession, messageId: string) {
  const { plan, outputs } = state.snapshot();
  return plan.steps.flatMap(({ key, mode }, index): DoneStep[] => {
    const { status, output } = outputs[key] ?? {};
    if (status !== 'completed' || !output) return [];
    const idsBefore = plan.steps.slice(0, index).map((step) => stepArtifactId(messageId, step.key));
    const idsNearestFirst: DoneStep['idsNearestFirst'] = [
      stepArtifactId(messageId, key),
      ...idsBefore.reverse(),
    ];
    return [
      { key, mode, output, idsNearestFirst, wasAlreadyCompleted: canvasMarks.wasAlreadyCompleted(key) },
    ];
  });
}

/** In the plan's order, so that an edit finds the document of the step before it. */
function syncSteps(card: PlanCardSession, canvas: CanvasController, messageId: string) {
  const handled = card.canvasMarks.handled.snapshot();
  const canvasState = canvas.state.snapshot();
  if (!handled || canvasState.isLoading || canvasState.chatId !== card.chatId) return;

  for (const step of doneSteps(card, messageId)) {
    const wasOpen = isOpen(canvas);
    if (!handled.edited.includes(step.key) && hasCanvasUpdate(step.output)) applyEdit(card, canvas, step);
    if (!handled.opened.includes(step.key)) openDocument(card, canvas, step);
    // A document that was created while the card wasn't shown must not cover the screen by itself.
    if (step.wasAlreadyCompleted && !wasOpen && isOpen(canvas)) canvas.close();
  }
}

function applyEdit(card: PlanCardSession, canvas: CanvasController, step: DoneStep) {
  const { canvasMarks, messageId } = card;
  const { key, output, idsNearestFirst, wasAlreadyCompleted } = step;
  if (wasAlreadyCompleted && isHandled(canvas, output)) return canvasMarks.mark('edited', key);
  const tab = openEditTarget(canvas, idsNearestFirst);
  if (!tab) return console.warn('[PlanCard] No tab is there for the edit of a step', { messageId, key });
  canvasMarks.mark('edited', key);
  // The text that the step was given to edit. Unknown after the user's edits, which the plan doesn't contain.
  const seen = isEdited(tab) ? undefined : { code: tab.code, isWhole: isSentWhole(tab.code) };
  applyEditToTab(canvas, tab, output, idsNearestFirst[0], {
    seen,
    isLate: wasAlreadyCompleted,
  });
}

/** Whether the user has accepted or rejected the edit, which may have been on another device. */
function isHandled(canvas: CanvasController, output: string) {
  const { tabs, closedTabs } = canvas.state.snapshot().workspace;
  const edit = digestOfEdits(output);
  return [...tabs, ...closedTabs].some((tab) => hasHandled(tab, edit));
}

function openDocument(card: PlanCardSession, canvas: CanvasController, step: DoneStep) {
  const { canvasMarks } = card;
  const { key, mode, output, idsNearestFirst, wasAlreadyCompleted } = step;
  const [id] = idsNearestFirst;
  canvasMarks.mark('opened', key);
  // Only a new result replaces an earlier run's document. An old one could undo later changes.
  const isAlreadyInCanvas = wasAlreadyCompleted && findTab(canvas, id) !== undefined;
  const document = !isAlreadyInCanvas && documentOf(output, mode);
  // The canvas finds a document by its `messageId`. All steps have their reply's id, so each uses its own here.
  if (document) canvas.openArtifact({ ...document, id, messageId: id });
}

const isOpen = (canvas: CanvasController) => canvas.state.snapshot().workspace.isOpen;

function findTab(canvas: CanvasController, id: string) {
  const { tabs, closedTabs } = canvas.state.snapshot().workspace;
  return [...tabs, ...closedTabs].find(({ messageId }) => messageId === id);
}

/** Returns the tab of the nearest of these steps, reopened if necessary, or else the one that the canvas shows. */
function openEditTarget(canvas: CanvasController, nearestFirst: string[]) {
  const { workspace } = canvas.state.snapshot();
  const tab = nearestFirst.map((id) => findTab(canvas, id)).find(Boolean);
  if (tab && !workspace.tabs.includes(tab)) canvas.openArtifact(tab);
  return tab ?? activeTabOf(workspace) ?? workspace.tabs.at(-1);
}

/** Returns the document that an output announces, or the page or diagram that a coding step has written. */
function documentOf(output: string, mode: string) {
  const announced = parseCanvasOpen(output);
  if (announced?.body.trim()) return describeMarker(announced);

  const fenced = mode === 'code' && !hasCanvasUpdate(output) ? extractCodeFromMarkdown(output) : null;
  const described = fenced?.code.trim() ? describeCode(fenced) : null;
  return described && isRenderableArtifactType(described.type) ? described : null;
}
