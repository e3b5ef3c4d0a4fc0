import { harnessCanvasFromDeliverable } from '@/canvas/data/replies/deliverables';
import type { FinishedReply } from '@/canvas/data/replies/replyArtifacts';
import type { HarnessCanvasRecoveryRequest, MissedReply } from '@/canvas/data/replies/replyEdits';
import { findMatchingTab } from '@/canvas/data/workspace/canvasTabs';
import { isKnownFromOtherReply, reachableTabs } from '@/canvas/data/workspace/canvasWorkspace';
import { onAppEvent } from '@/services/appEvents';
import { lazyModule } from '@/services/lazyModule';
import { onUserChange } from '@/services/session/userChange';
import type { HarnessDeliverable } from '@/turns/data/turnTypes';
import { createCanvasController } from './canvasController';
import { textsOfDeletedChats } from './textsOfDeletedChats';

/** The canvas of the chat on screen, which `CanvasProvider` sets. */
export const chatCanvas = createCanvasController();

export const { findUnsavedTitles, dropTexts, moveTexts } = textsOfDeletedChats(chatCanvas);

export const replyReader = lazyModule(() => import('@/canvas/data/replies/replyEdits'));

/** The reply that was handled last. Its edit mustn't be applied twice. */
let lastReplyKey: string | undefined;
/**
 * The last event by which each run has delivered something. After a return to the chat, all events come again. They
 * mustn't reopen closed tabs or bring back older texts.
 */
const lastDeliveries = new Map<string, number>();

onUserChange(() => {
  chatCanvas.forget();
  lastReplyKey = undefined;
  lastDeliveries.clear();
});

onAppEvent('replies-deleted', ({ messageIds = [] }) => chatCanvas.withdrawSuggestions(messageIds));

type Source = { chatId: string | null; messageId: string; runId: string; eventId: number };

/**
 * Opens a document or page that a run has delivered. Returns false for anything else, which becomes an attachment of
 * the reply.
 */
export function openDeliverableInCanvas(
  deliverable: HarnessDeliverable,
  { chatId, messageId, runId, eventId }: Source,
) {
  const artifact = harnessCanvasFromDeliverable(deliverable, chatId, messageId);
  if (artifact)
    void chatCanvas.loaded(chatId).then((isChatOpen) => {
      const tabs = reachableTabs(chatCanvas.state.snapshot().workspace);
      // `lastDeliveries` is empty after a reload of the app, but the tabs remember their last event.
      const storedDelivery = findMatchingTab(tabs, artifact)?.delivery;
      const lastId = Math.max(
        lastDeliveries.get(runId) ?? 0,
        storedDelivery?.runId === runId ? storedDelivery.eventId : 0,
      );
      // Without numbers in the stream, every event has the id 0.
      const isRepeated = eventId > 0 && eventId <= lastId;
      if (!isChatOpen || isRepeated) return;
      lastDeliveries.set(runId, eventId);
      chatCanvas.openArtifact({ ...artifact, delivery: { runId, eventId } });
    });
  return artifact !== null;
}

/** Applies the edit in a finished reply, or opens the reply's document. */
export async function applyReplyToCanvas(chatId: string | null, reply: FinishedReply) {
  const key = `${reply.assistantMessageId}:${reply.aiMode ?? 'none'}`;
  if (!reply.response || key === lastReplyKey) return;
  lastReplyKey = key;
  const reader = await loadReader(chatId);
  if (reader) reader.syncReplyToCanvas(chatCanvas, reply);
  // For example, the user has left the chat. On their next visit, `offerMissedEdit` offers the edit.
  else if (lastReplyKey === key) lastReplyKey = undefined;
}

/** Offers the edit in the chat's last reply, unless it was already handled. */
export async function offerMissedEdit(chatId: string | null, reply: MissedReply) {
  const isBeingHandled = () => lastReplyKey?.startsWith(`${reply.messageId}:`);
  if (isBeingHandled()) return;
  const reader = await loadReader(chatId);
  if (!isBeingHandled()) reader?.suggestMissedEdit(chatCanvas, reply);
}

/** Opens the best file of the chat's project, if a turn has made documents but opened no tab. */
export async function recoverCanvasAfterTurn(request: HarnessCanvasRecoveryRequest) {
  const artifact = await (await loadReader(request.chatId))?.maybeRecoverHarnessCanvas(request);
  const { chatId, workspace } = chatCanvas.state.snapshot();
  if (artifact && chatId === request.chatId && !isKnownFromOtherReply(artifact, workspace))
    chatCanvas.openArtifact(artifact);
}

/**
 * Loads the code that reads replies, and waits for the chat's stored tabs. Returns null if the code can't be loaded, or
 * the user has left the chat.
 */
async function loadReader(chatId: string | null) {
  const reader = await replyReader
    .load()
    .catch((error) => console.warn('[canvas] could not read the reply', error));
  return (await chatCanvas.loaded(chatId)) && reader ? reader : null;
}
