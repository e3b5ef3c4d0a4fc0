import { harnessCanvasFromDeliverable } from '@/canvas/data/replies/deliverables';
import type { Occasion } from '@/canvas/data/replies/mayOpen';
import type { FinishedReply } from '@/canvas/data/replies/replyArtifacts';
import type { HarnessCanvasRecoveryRequest, MissedReply } from '@/canvas/data/replies/replyEdits';
import { findMatchingTab } from '@/canvas/data/workspace/canvasTabs';
import { reachableTabs } from '@/canvas/data/workspace/canvasWorkspace';
import { lazyModule } from '@/services/lazyModule';
import { onUserChange } from '@/services/session/userChange';
import type { HarnessDeliverable } from '@/turns/data/turnTypes';
import { createCanvasController } from './canvasController';
import { leftTexts } from './leftTexts';

/** The canvas of the chat on screen. `CanvasProvider` tells it which chat that is. */
export const chatCanvas = createCanvasController();

/** What only this device holds of a deleted chat. */
export const { findUnsavedTitles, dropTexts, moveTexts } = leftTexts(chatCanvas);

export const replyReader = lazyModule(() => import('@/canvas/data/replies/replyEdits'));

let lastReplyKey: string | undefined;
/**
 * The number of the event by which each run has last delivered something. One that is joined after its chat was left
 * tells all of it again, which mustn't reopen what its user has closed, nor bring back an earlier text.
 */
const lastDeliveries = new Map<string, number>();

onUserChange(() => {
  chatCanvas.forget();
  lastReplyKey = undefined;
  lastDeliveries.clear();
});

type Source = { chatId: string | null; messageId: string; runId: string; eventId: number };

/** False for a deliverable that is no text for the canvas, and so becomes an attachment of the reply. */
export function openDeliverableInCanvas(
  deliverable: HarnessDeliverable,
  { chatId, messageId, runId, eventId }: Source,
  occasion: Occasion,
) {
  const artifact = harnessCanvasFromDeliverable(deliverable, chatId, messageId);
  if (artifact)
    void chatCanvas.loaded(chatId).then((isHere) => {
      const tabs = reachableTabs(chatCanvas.state.snapshot().workspace);
      // Of what a page before this one was told, only the tabs know.
      const stored = findMatchingTab(tabs, artifact)?.delivery;
      const lastId = Math.max(lastDeliveries.get(runId) ?? 0, stored?.runId === runId ? stored.eventId : 0);
      // A stream may number nothing.
      const isTold = eventId > 0 && eventId <= lastId;
      if (!isHere || isTold) return;
      lastDeliveries.set(runId, eventId);
      chatCanvas.openArtifact({ ...artifact, delivery: { runId, eventId } }, occasion);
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
  if (artifact && chatCanvas.state.snapshot().chatId === request.chatId)
    chatCanvas.openArtifact(artifact, occasion);
}

/** Once the chat's stored tabs are there, since an edit means one of them. Null if the user has left the chat. */
async function readerFor(chatId: string | null) {
  const reader = await replyReader
    .load()
    .catch((error) => console.warn('[canvas] could not read the reply', error));
  return (await chatCanvas.loaded(chatId)) && reader ? reader : null;
}
