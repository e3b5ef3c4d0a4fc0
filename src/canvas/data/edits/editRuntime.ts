import type { CanvasTab } from '../workspace/canvasTabs';
import { buildActiveCanvasContextBlock, isSentWhole } from './canvasContextBlock';
import type { CanvasEditMiss, CanvasUpdateResult } from './canvasUpdate';

// Remembers what the model was sent about the open document, and which of its edits the next request reports as failed.

export type CanvasCodeUpdateMeta = {
  /** The reply or plan step that has made this edit, or the tab's id if that is unknown. Not set for the user's own. */
  sourceMessageId?: string | null;
  changeLine?: number | null;
  /** Whether the next message still reports the reply's failed edits. */
  preserveEditRecoveryState?: boolean;
  /** The digests of the edits that are applied. */
  handledEdits?: string[];
  /** Whether the reply has replaced the whole text. */
  isRewrite?: boolean;
};

type CanvasOnScreen = { chatId: string | null; activeArtifact: CanvasTab | null };

let canvasOnScreen: CanvasOnScreen = { chatId: null, activeArtifact: null };
/**
 * The failed edits of each tab's last reply, for the next message. The next edit deletes them, even the user's own. But
 * the reply's successful edits come first: `preserveOnNextCodeUpdate` keeps the failed ones during that change.
 */
const missByTabId = new Map<string, { details: CanvasEditMiss[]; preserveOnNextCodeUpdate: boolean }>();
/**
 * The line of the assistant's last edit in each tab. Of a long document, the model gets an excerpt around it, or around
 * a failed edit if there is one.
 */
const recentEditLineByTabId = new Map<string, number>();

/** `isWhole` is false if the model only got excerpts. */
type SentTab = Pick<CanvasTab, 'id' | 'code'> & { isWhole: boolean };

const sentTabByChatId = new Map<string | null, SentTab | null>();

export function setCanvasRuntimeSnapshot(snapshot: CanvasOnScreen) {
  canvasOnScreen = snapshot;
}

export function clearCanvasRuntimeSnapshot(chatId: string | null) {
  if (canvasOnScreen.chatId !== chatId) return;
  canvasOnScreen = { chatId: null, activeArtifact: null };
  missByTabId.clear();
  recentEditLineByTabId.clear();
}

export function clearCanvasEditRuntimeState(tabId: string) {
  missByTabId.delete(tabId);
  recentEditLineByTabId.delete(tabId);
}

/** Call this before the tab's text changes. */
export function recordCanvasEditRuntimeResult(tabId: string, result: CanvasUpdateResult) {
  if (result.success && result.changeLine !== null) recentEditLineByTabId.set(tabId, result.changeLine);
  if (result.failedDetails?.length)
    missByTabId.set(tabId, { details: result.failedDetails, preserveOnNextCodeUpdate: result.success });
  else if (result.success || result.noOpReason) missByTabId.delete(tabId);
}

/** Call this after a tab's text has changed. */
export function applyCanvasRuntimeCodeUpdate(tabId: string, meta: CanvasCodeUpdateMeta) {
  const misses = missByTabId.get(tabId);
  if (misses?.preserveOnNextCodeUpdate && meta.preserveEditRecoveryState)
    misses.preserveOnNextCodeUpdate = false;
  else missByTabId.delete(tabId);

  if (typeof meta.changeLine === 'number') recentEditLineByTabId.set(tabId, meta.changeLine);
  // The user's own edit may have moved that line.
  else if (!meta.sourceMessageId) recentEditLineByTabId.delete(tabId);
}

/** Adds the active tab's document to the user's last message. Call this for every request. */
export function appendActiveCanvasContextToMessages<Message extends { role: string; content: string }>(
  messages: Message[],
  { chatId, otherContextHeavy }: { chatId: string | null; otherContextHeavy?: boolean },
): Message[] {
  const tab =
    canvasOnScreen.chatId === chatId && canvasOnScreen.activeArtifact?.code.trim()
      ? canvasOnScreen.activeArtifact
      : null;
  const userMessage = messages.findLast(({ role }) => role === 'user');
  // The message may already contain a document.
  const canAddTab = userMessage !== undefined && !userMessage.content.includes('[CANVAS_CONTEXT');
  const isWhole = tab !== null && canAddTab && isSentWhole(tab.code, otherContextHeavy);
  sentTabByChatId.set(chatId, tab && { id: tab.id, code: tab.code, isWhole });
  if (!tab || !canAddTab) return messages;

  const block = buildActiveCanvasContextBlock(tab, {
    misses: missByTabId.get(tab.id)?.details ?? [],
    recentEditLine: recentEditLineByTabId.get(tab.id),
    otherContextHeavy,
  });
  return messages.map((message) =>
    message === userMessage ? { ...userMessage, content: `${userMessage.content}\n\n${block}` } : message,
  );
}

/**
 * Returns the tab that the model saw with the chat's last message: null if there was none, undefined if no message was
 * sent since the app's start.
 */
export const sentTab = (chatId: string | null) => sentTabByChatId.get(chatId);
