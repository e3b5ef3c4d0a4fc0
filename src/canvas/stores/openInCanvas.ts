import type { ReplyToOpen } from '@/canvas/data/replies/openReply';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import type { OpenInCanvas } from '@/markdown/components/code/CodeHeader';
import { showAlert } from '@/services/alerts';
import { lazyModule } from '@/services/lazyModule';
import { stopWriting } from '@/ui/controls/typing';
import { reportMissingCode } from '@/ui/newVersion';
import type { CanvasTab } from '../data/workspace/canvasTabs';
import { isKnownFromOtherReply } from '../data/workspace/canvasWorkspace';
import type { CanvasController } from './canvasController';
import { chatCanvas } from './chatCanvas';

const finder = lazyModule(() => import('@/canvas/data/replies/openReply'));
/**
 * The window that shows the canvas. After a press, its code is fetched before anything opens, so that an offline user
 * gets a message.
 */
export const canvasWindow = lazyModule(() => import('@/canvas/components/panel/CanvasWindow'));

type Finder = Awaited<ReturnType<typeof finder.load>>;
type Found = Awaited<ReturnType<Finder['findArtifactOfReply']>>;

/** Opens what `find` returns, unless the user goes to another chat meanwhile. */
async function openFound(canvas: CanvasController, find: (module: Finder) => Found | Promise<Found>) {
  stopWriting();
  const { chatId } = canvas.state.snapshot();
  if (!(await canvas.loaded(chatId))) return;
  const modules = await Promise.all([finder.loadQuietly(), canvasWindow.loadQuietly()]).catch(
    reportMissingCode,
  );
  if (!modules) return;
  const artifact = await find(modules[0]);
  if (canvas.state.snapshot().chatId !== chatId) return;
  if (artifact) return canvas.openArtifact(artifact);
  const { text } = currentCopy(getChatSecondaryCopy);
  showAlert(text('action.error'), text('attachment.openFailed'));
}

export const openReplyInCanvas = (canvas: CanvasController, reply: ReplyToOpen) =>
  openFound(canvas, (module) => module.findArtifactOfReply(canvas, reply));

export const openTab = (tab: CanvasTab) => openFound(chatCanvas, () => tab);

export const openCodeInCanvas: OpenInCanvas = (block) =>
  void openFound(chatCanvas, (module) => module.artifactOfCodeBlock(chatCanvas, block));

/** Opens the project of a reply that has no tab yet. The user hasn't asked for this, so failures stay silent. */
export async function recoverReplyProject(canvas: CanvasController, reply: ReplyToOpen, signal: AbortSignal) {
  const module = await finder.load().catch(() => null);
  if (!module || module.findDirectArtifact(canvas, reply)) return;
  const artifact = await module.recoverLinkedProject(reply);
  // The reply may have got a tab in the meantime.
  if (!artifact || signal.aborted || module.findDirectArtifact(canvas, reply)) return;
  if (isKnownFromOtherReply(artifact, canvas.state.snapshot().workspace)) return;
  canvas.openArtifact(artifact);
}
