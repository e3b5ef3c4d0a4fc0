import { mayOpen, type Occasion } from '@/canvas/data/replies/mayOpen';
import type { ReplyToOpen } from '@/canvas/data/replies/openReply';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { currentCopy } from '@/i18n/copy';
import type { OpenInCanvas } from '@/markdown/components/code/CodeHeader';
import { showAlert } from '@/services/alerts';
import { lazyModule } from '@/services/lazyModule';
import { stopWriting } from '@/ui/controls/typing';
import type { CanvasController } from './canvasController';
import { chatCanvas } from './chatCanvas';

const finder = lazyModule(() => import('@/canvas/data/replies/openReply'));

type Finder = Awaited<ReturnType<typeof finder.load>>;
type Found = Awaited<ReturnType<Finder['findArtifactOfReply']>>;

/** What is looked for may be a stored tab. An answer that comes after the user has gone to another chat is dropped. */
async function openFound(canvas: CanvasController, find: (module: Finder) => Found | Promise<Found>) {
  const { chatId } = canvas.state.snapshot();
  if (!(await canvas.loaded(chatId))) return;
  const artifact = await finder.load().then(find, () => null);
  if (canvas.state.snapshot().chatId !== chatId) return;
  if (artifact) return canvas.openArtifact(artifact);
  const { text } = currentCopy(getChatSecondaryCopy);
  showAlert(text('action.error'), text('attachment.openFailed'));
}

export function openReplyInCanvas(canvas: CanvasController, reply: ReplyToOpen) {
  stopWriting();
  return openFound(canvas, (module) => module.findArtifactOfReply(canvas, reply));
}

/** For the code blocks of the chat on screen. */
export const openCodeInCanvas: OpenInCanvas = (block) => {
  stopWriting();
  openFound(chatCanvas, (module) => module.artifactOfCodeBlock(chatCanvas, block));
};

/** Opens the project of a reply that has no tab yet. No press did, so a failure is told to nobody. */
export async function recoverReplyProject(
  canvas: CanvasController,
  reply: ReplyToOpen,
  occasion: Occasion,
  signal: AbortSignal,
) {
  const module = await finder.load().catch(() => null);
  if (!module || module.findDirectArtifact(canvas, reply)) return;
  const artifact = await module.recoverLinkedProject(reply);
  if (!artifact || signal.aborted || module.findDirectArtifact(canvas, reply)) return;
  if (mayOpen(artifact, occasion)) canvas.openArtifact(artifact);
  else canvas.putAside(artifact);
}
