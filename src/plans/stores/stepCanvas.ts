import { describeCode, extractArtifactTitle } from '@/canvas/data/artifactTitle';
import { isRenderableArtifactType } from '@/canvas/data/artifactType';
import { hasCanvasUpdate } from '@/canvas/data/edits/editMarkers';
import { extractCodeFromMarkdown } from '@/canvas/data/extractCode';
import { parseCanvasOpen } from '@/canvas/data/replies/canvasOpenMarker';
import { applyEditToTab } from '@/canvas/data/replies/finishTurn';
import { sanitizeForCanvas } from '@/canvas/data/replies/sanitizeForCanvas';
import { activeTabOf } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { debounce } from '@/services/timing';
import { type Stop, stopAll, watch } from '@/services/watchStores';
import { countCompleted } from '../data/run/runState';
import { stepArtifactId } from '../data/steps/stepMedia';
import type { PlanCardSession } from './planCard';

/** Opens the documents that steps make, and applies the edits that steps carry, each once. */
export function startStepCanvas(card: PlanCardSession, canvas: CanvasController): Stop {
  const { messageId, marks } = card;
  if (!messageId) return () => {};
  marks.noteFound(card.state.snapshot().outputs);
  void marks.load();

  // Later, because it changes what it watches.
  const sync = debounce(() => syncSteps(card, canvas, messageId), 0);
  let completed = -1;
  return stopAll([
    watch([card.state], () => {
      const { plan, outputs } = card.state.snapshot();
      const before = completed;
      completed = countCompleted(plan.steps, outputs);
      if (completed !== before) sync();
    }),
    watch([canvas.state, marks.handled], sync),
    sync.cancel,
  ]);
}

/** In the order of the plan, so that an edit finds the document of the step before it. */
function syncSteps({ state, marks, chatId }: PlanCardSession, canvas: CanvasController, messageId: string) {
  const handled = marks.handled.snapshot();
  const shown = canvas.state.snapshot();
  if (!handled || shown.isLoading || shown.chatId !== chatId) return;
  const { plan, outputs } = state.snapshot();
  const ids = plan.steps.map(({ key }) => stepArtifactId(messageId, key));

  for (const [index, { key, mode }] of plan.steps.entries()) {
    const { status, output } = outputs[key] ?? {};
    if (status !== 'completed' || !output) continue;
    const id = stepArtifactId(messageId, key);
    const isOld = marks.wasFoundComplete(key);
    const wasOpen = isOpen(canvas);

    if (!handled.edited.includes(key) && hasCanvasUpdate(output)) {
      const tab = findTarget(canvas, ids.slice(0, index + 1).reverse());
      if (tab) {
        marks.mark('edited', key);
        applyEditToTab(canvas, tab, output, id, { isCertain: true, isLate: isOld });
      } else
        console.warn('[PlanCard] Canvas edit marker found, but no target canvas tab exists', {
          messageId,
          key,
        });
    }

    if (!handled.opened.includes(key)) {
      marks.mark('opened', key);
      const document = !(isOld && findTab(canvas, id)) && documentOf(output, mode);
      if (document) canvas.openArtifact({ ...document, id, messageId: id });
    }
    // What was made out of sight mustn't cover the screen by itself.
    if (isOld && !wasOpen && isOpen(canvas)) canvas.close();
  }
}

const isOpen = (canvas: CanvasController) => canvas.state.snapshot().workspace.isOpen;

function findTab(canvas: CanvasController, id: string) {
  const { tabs, closedTabs } = canvas.state.snapshot().workspace;
  return [...tabs, ...closedTabs].find(({ messageId }) => messageId === id);
}

/** The tab of the nearest of these steps, which is brought back if it was closed; else what the canvas shows. */
function findTarget(canvas: CanvasController, nearestFirst: string[]) {
  const { workspace } = canvas.state.snapshot();
  const own = nearestFirst.map((id) => findTab(canvas, id)).find(Boolean);
  if (own && !workspace.tabs.includes(own)) canvas.restoreClosedTab(own.id);
  return own ?? activeTabOf(workspace) ?? workspace.tabs.at(-1);
}

function documentOf(output: string, mode: string) {
  const announced = parseCanvasOpen(output);
  if (announced?.body.trim()) {
    const { type, language, body } = announced;
    const code = ((type === 'markdown' || type === 'mermaid') && sanitizeForCanvas(body)) || body;
    return { type, language, code, title: announced.title ?? extractArtifactTitle(language, code, type) };
  }

  const fenced = mode === 'code' && !hasCanvasUpdate(output) ? extractCodeFromMarkdown(output) : null;
  const described = fenced?.code.trim() ? describeCode(fenced) : null;
  return described && isRenderableArtifactType(described.type) ? described : null;
}
