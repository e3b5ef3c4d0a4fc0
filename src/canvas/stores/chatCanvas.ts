import { harnessCanvasFromDeliverable } from '@/canvas/data/replies/deliverables';
import type { HarnessCanvasRecoveryRequest, MissedReply } from '@/canvas/data/replies/finishTurn';
import type { Occasion } from '@/canvas/data/replies/mayOpen';
import type { FinishedReply } from '@/canvas/data/replies/replyArtifacts';
import { type CanvasArtifact, findMatchingTab } from '@/canvas/data/workspace/canvasTabs';
import { reachableTabs } from '@/canvas/data/workspace/canvasWorkspace';
import { lazyModule } from '@/services/lazyModule';
import { onUserChange } from '@/services/session/userChange';
import { digest } from '@/services/textDigest';
import type { HarnessDeliverable } from '@/turns/data/turnTypes';
import { createCanvasController } from './canvasController';
import { leftTexts } from './leftTexts';

/** The canvas of the chat on screen. `CanvasProvider` tells it which chat that is. */
export const chatCanvas = createCanvasController();

/** What only this device holds of a deleted chat. */
export const { findUnsavedTitles, dropTexts, moveTexts } = leftTexts(chatCanvas);

export const replyReader = lazyModule(() => import('@/canvas/data/replies/finishTurn'));

let lastReplyKey: string | undefined;

onUserChange(() => {
  chatCanvas.forget();
  lastReplyKey = undefined;
});

const isShown = (chatId: string | null) => chatCanvas.state.snapshot().chatId === chatId;

function isKnown(artifact: CanvasArtifact) {
  const { code, title, previewUrl = null } = artifact;
  const tab = findMatchingTab(reachableTabs(chatCanvas.state.snapshot().workspace), artifact);
  return tab?.given === digest(code) && tab.title === title && (tab.previewUrl ?? null) === previewUrl;
}

/** False for a deliverable that is no text for the canvas, and so becomes an attachment of the reply. */
export function openDeliverableInCanvas(
  deliverable: HarnessDeliverable,
  chatId: string | null,
  messageId: string,
  occasion: Occasion & { wasFound: boolean },
) {
  const artifact = harnessCanvasFromDeliverable(deliverable, chatId, messageId);
  if (artifact)
    void chatCanvas.loaded(chatId).then((isHere) => {
      // A run that was found tells again what an earlier visit has heard, which mustn't reopen what its user has closed.
      if (isHere && !(occasion.wasFound && isKnown(artifact))) chatCanvas.openArtifact(artifact, occasion);
    });
  return artifact !== null;
}

/** Applies the edit that a finished reply carries, or opens what the reply stands for. */
export async function takeReplyIntoCanvas(chatId: string | null, reply: FinishedReply) {
  const key = `${reply.assistantMessageId}:${reply.aiMode ?? 'none'}`;
  if (!reply.response || key === lastReplyKey) return;
  lastReplyKey = key;
  const reader = await readerFor(chatId);
  if (reader) reader.syncReplyToCanvas(chatCanvas, reply);
  // The user has left the chat, and will find the edit there on the next visit.
  else if (lastReplyKey === key) lastReplyKey = undefined;
}

/** For the last reply of a chat that has been opened: its edit waits for review, if nobody has dealt with it. */
export async function takeMissedEdit(chatId: string | null, reply: MissedReply) {
  const isInHand = () => lastReplyKey?.startsWith(`${reply.messageId}:`);
  if (isInHand()) return;
  const reader = await readerFor(chatId);
  if (!isInHand()) reader?.suggestMissedEdit(chatCanvas, reply);
}

/** After a turn that made documents but no tab: opens the best file of the chat's project. */
export async function recoverCanvasAfterTurn(request: HarnessCanvasRecoveryRequest, occasion: Occasion) {
  const artifact = await (await readerFor(request.chatId))?.maybeRecoverHarnessCanvas(request);
  if (artifact && isShown(request.chatId)) chatCanvas.openArtifact(artifact, occasion);
}

/** Once the chat's stored tabs are there, since an edit means one of them. Null if the user has left the chat. */
async function readerFor(chatId: string | null) {
  const reader = await replyReader
    .load()
    .catch((error) => console.warn('[canvas] could not read the reply', error));
  return (await chatCanvas.loaded(chatId)) && reader ? reader : null;
}
