import type { CanvasController } from '@/canvas/stores/canvasController';
import type { MessageAttachment } from '@/chat/data/attachments/messageAttachment';
import { attachmentSuggestsCanvasRecover } from '@/chat/messages/data/attachmentKinds';
import { applyCanvasUpdate } from '../edits/applyCanvasUpdate';
import { hasCanvasUpdate } from '../edits/editMarkers';
import { editedTabId, recordCanvasEditRuntimeResult } from '../edits/editRuntime';
import { type CanvasTab, hasHarnessArtifactForMessage, hasHarnessHtmlTab } from '../workspace/canvasTabs';
import { recoverHarnessProjectArtifact } from './projectArtifact';
import { canvasOpenFallback, type FinishedReply, findArtifactToOpen } from './replyArtifacts';
import { sanitizeForCanvas } from './sanitizeForCanvas';

/** Applies the edit that a finished reply carries, or opens what it stands for. */
export function syncReplyToCanvas(canvas: CanvasController, reply: FinishedReply) {
  const { chatId, workspace } = canvas.state.snapshot();
  const messageId = reply.assistantMessageId;
  if (hasHarnessArtifactForMessage([...workspace.tabs, ...workspace.closedTabs], messageId)) return;

  const tab = workspace.tabs.find(({ id }) => id === editedTabId(chatId, workspace.activeTabId));
  if (tab && hasCanvasUpdate(reply.response)) return applyEditToTab(canvas, tab, reply.response, messageId);

  const artifact = !hasHarnessHtmlTab(workspace.tabs, messageId) && findArtifactToOpen(reply);
  if (artifact) canvas.openArtifact(artifact);
}

/**
 * A whole new text is taken at once; a targeted edit waits for the user's review. `onlySuggests` is for an edit
 * that may be older than what the user has written: it always waits, and the canvas stays as it is.
 */
export function applyEditToTab(
  canvas: CanvasController,
  tab: CanvasTab,
  reply: string,
  sourceMessageId: string,
  { onlySuggests = false } = {},
) {
  const result = applyCanvasUpdate(tab.code, reply);
  const { mode, appliedCount, noOpReason, failedSearches, summary, newCode } = result;
  recordCanvasEditRuntimeResult(tab.id, result);
  if (!result.success) {
    const details = { mode, appliedCount, noOpReason, failedSearches, summary };
    if (!noOpReason) console.warn('[CanvasAssistantSync] Canvas update produced no visible changes', details);
    return;
  }

  if (!onlySuggests && (mode === 'rewrite' || mode === 'full_code')) {
    canvas.updateCode(tab.id, newCode, { sourceMessageId });
    canvas.clearReviewSuggestion(tab.id);
  } else {
    canvas.queueReviewSuggestion({
      ...{ tabId: tab.id, sourceMessageId, baseCode: tab.code, newCode, summary, mode, appliedCount },
      failedCount: failedSearches.length,
      createdAt: new Date().toISOString(),
    });
  }
  if (onlySuggests) return;
  if (canvas.state.snapshot().workspace.activeTabId !== tab.id) canvas.switchTab(tab.id);
  canvas.open();
}

export type HarnessCanvasRecoveryRequest = {
  chatId: string | null;
  messageId: string;
  /** A deliverable of the turn became a tab. */
  alreadyOpened: boolean;
  /** The turn delivered a document without its text. */
  sawDocument: boolean;
  attachments?: MessageAttachment[];
  replyText?: string;
};

/** For a turn that made documents but no tab: the best file of the chat's project, else the reply. */
export async function maybeRecoverHarnessCanvas(request: HarnessCanvasRecoveryRequest) {
  const { chatId, messageId, alreadyOpened, sawDocument, attachments, replyText = '' } = request;
  if (!chatId || alreadyOpened || !(sawDocument || attachments?.some(attachmentSuggestsCanvasRecover)))
    return null;
  const artifact = await recoverHarnessProjectArtifact(chatId, messageId);
  return canvasOpenFallback(artifact, messageId, sanitizeForCanvas(replyText));
}
