import type { CanvasTab } from '../workspace/canvasTabs';
import { buildActiveCanvasContextBlock, isSentWhole } from './canvasContextBlock';
import type { CanvasEditMiss, CanvasUpdateResult } from './canvasUpdate';

export type CanvasCodeUpdateMeta = {
  /** The reply or plan step whose edit this is; none for the user's own. */
  sourceMessageId?: string | null;
  changeLine?: number | null;
  /** The edits that missed are still told to the model after this change. */
  preserveEditRecoveryState?: boolean;
  /** The digest of the reply's edits. */
  handledEdit?: string;
  /** All of the text is the reply's. */
  isWhole?: boolean;
};

type Shown = { chatId: string | null; activeArtifact: CanvasTab | null };

// What the next send tells the model about the canvas on screen.
let shown: Shown = { chatId: null, activeArtifact: null };
const missByTabId = new Map<string, { details: CanvasEditMiss[]; preserveOnNextCodeUpdate: boolean }>();
const recentEditLineByTabId = new Map<string, number>();

/** A tab as it was, and whether all of its text went along. */
type SentTab = Pick<CanvasTab, 'id' | 'code'> & { isWhole: boolean };

/** What went along with a chat's last send; null when no tab did. It outlasts a visit to another chat. */
const sentTabByChatId = new Map<string | null, SentTab | null>();

export function setCanvasRuntimeSnapshot(snapshot: Shown) {
  shown = snapshot;
}

export function clearCanvasRuntimeSnapshot(chatId: string | null) {
  if (shown.chatId !== chatId) return;
  shown = { chatId: null, activeArtifact: null };
  missByTabId.clear();
  recentEditLineByTabId.clear();
}

export function clearCanvasEditRuntimeState(tabId: string) {
  missByTabId.delete(tabId);
  recentEditLineByTabId.delete(tabId);
}

/** Call it before the tab's text changes. */
export function recordCanvasEditRuntimeResult(tabId: string, result: CanvasUpdateResult) {
  if (result.success && result.changeLine !== null) recentEditLineByTabId.set(tabId, result.changeLine);
  if (result.failedDetails?.length)
    missByTabId.set(tabId, { details: result.failedDetails, preserveOnNextCodeUpdate: result.success });
  else if (result.success || result.noOpReason) missByTabId.delete(tabId);
}

export function applyCanvasRuntimeCodeUpdate(tabId: string, meta: CanvasCodeUpdateMeta) {
  const missed = missByTabId.get(tabId);
  if (missed?.preserveOnNextCodeUpdate && meta.preserveEditRecoveryState)
    missed.preserveOnNextCodeUpdate = false;
  else missByTabId.delete(tabId);

  if (typeof meta.changeLine === 'number') recentEditLineByTabId.set(tabId, meta.changeLine);
  else if (!meta.sourceMessageId) recentEditLineByTabId.delete(tabId);
}

/** The messages of a send, the user's last one followed by the open document. Call it once for every send. */
export function appendActiveCanvasContextToMessages<Message extends { role: string; content: string }>(
  messages: Message[],
  { chatId, otherContextHeavy }: { chatId: string | null; otherContextHeavy?: boolean },
): Message[] {
  const tab = shown.chatId === chatId && shown.activeArtifact?.code.trim() ? shown.activeArtifact : null;
  const last = messages.findLast(({ role }) => role === 'user');
  const isSent = last !== undefined && !last.content.includes('[CANVAS_CONTEXT');
  const isWhole = tab !== null && isSent && isSentWhole(tab.code, otherContextHeavy);
  sentTabByChatId.set(chatId, tab && { id: tab.id, code: tab.code, isWhole });
  if (!tab || !isSent) return messages;

  const block = buildActiveCanvasContextBlock(tab, {
    misses: missByTabId.get(tab.id)?.details ?? [],
    recentEditLine: recentEditLineByTabId.get(tab.id),
    otherContextHeavy,
  });
  return messages.map((message) =>
    message === last ? { ...last, content: `${last.content}\n\n${block}` } : message,
  );
}

/** The tab that a reply's edit means: the one that the model saw. Undefined for a turn from before the app started. */
export const sentTab = (chatId: string | null) => sentTabByChatId.get(chatId);
