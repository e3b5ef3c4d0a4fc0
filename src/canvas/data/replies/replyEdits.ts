import type { MessageAttachment } from '@/attachments/data/messageAttachment';
import { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { attachmentSuggestsCanvasRecover } from '@/chat/messages/data/attachmentKinds';
import { withoutThoughts } from '@/chat/messages/data/content/internalText';
import { currentIosUiText } from '@/i18n/uiText';
import { showAlert } from '@/services/alerts';
import { applyCanvasUpdate } from '../edits/applyCanvasUpdate';
import {
  type CanvasReviewSuggestion,
  type CanvasUpdateResult,
  type FailedEdit,
  isWholeText,
  withoutLatest,
} from '../edits/canvasUpdate';
import { digestOfEdits, extractSummary, findEditBlocks, hasCanvasUpdate } from '../edits/editMarkers';
import { recordCanvasEditRuntimeResult, sentTab } from '../edits/editRuntime';
import { rebaseReviewSuggestion } from '../edits/rebase';
import { isPageInUse } from '../workspace/canvasReducer';
import {
  type CanvasTab,
  hasHandled,
  hasHarnessArtifactForMessage,
  hasHarnessHtmlTab,
} from '../workspace/canvasTabs';
import { type Judgement, judgeNewText, type NewTextFacts } from './judgeNewText';
import { recoverHarnessProjectArtifact } from './projectArtifact';
import { type FinishedReply, findArtifactToOpen } from './replyArtifacts';

/*
 * The assistant's reply can contain an edit of the document that is open in the canvas:
 * - If it fails, a note below the reply says so.
 * - A whole new text is applied at once if `judgeNewText` has no doubts.
 * - Any other edit becomes a suggestion, which the user accepts or rejects.
 * If the user was in another chat when the reply ended, its edit becomes a suggestion on their next visit.
 */

/** Removes thoughts such as "I'll use [CANVAS_REWRITE]". */
const answerWithEdit = (reply: string) =>
  withoutThoughts(reply, /\[CANVAS_(?:DOC_UPDATE|PATCH|UPDATE|REWRITE)/g);

/** Applies the edit in a finished reply, or opens the reply's document. */
export function syncReplyToCanvas(canvas: CanvasController, reply: FinishedReply) {
  const { workspace } = canvas.state.snapshot();
  const messageId = reply.assistantMessageId;
  // The service has already delivered this reply's document to a tab.
  if (hasHarnessArtifactForMessage([...workspace.tabs, ...workspace.closedTabs], messageId)) return;

  const tab = findEditedTab(canvas);
  const answer = answerWithEdit(reply.response);
  if (tab && hasCanvasUpdate(answer))
    return applyEditToTab(canvas, tab, answer, messageId, {
      seen: sentTab(canvas.state.snapshot().chatId) ?? undefined,
      isLate: false,
    });

  const artifact = !hasHarnessHtmlTab(workspace.tabs, messageId) && findArtifactToOpen(reply);
  if (artifact) canvas.openArtifact(artifact);
}

/** Finds the tab that the model got with the user's message. After a restart, assumes the active one. */
function findEditedTab(canvas: CanvasController) {
  const { chatId, workspace } = canvas.state.snapshot();
  const sent = sentTab(chatId);
  const tabId = sent === undefined ? workspace.activeTabId : sent?.id;
  return workspace.tabs.find(({ id }) => id === tabId);
}

export function suggestMissedEdit(canvas: CanvasController, { messageId, content: reply }: MissedReply) {
  const { workspace, reviewSuggestions, failedEdits } = canvas.state.snapshot();
  const content = answerWithEdit(reply);
  const edit = digestOfEdits(content);
  const isKnown =
    failedEdits[messageId]?.edit === edit ||
    [...workspace.tabs, ...workspace.closedTabs].some((tab) => hasHandled(tab, edit)) ||
    Object.values(reviewSuggestions).some((suggestion) => suggestion?.edit === edit);
  const tab = findEditedTab(canvas);
  // Without `given`, as in older versions of the app, the user may already have accepted and edited this text.
  const isUnclear = tab?.given === undefined && content.includes('[CANVAS_REWRITE');
  if (tab && !isKnown && !isUnclear && hasCanvasUpdate(content))
    applyEditToTab(canvas, tab, content, messageId, { isLate: true });
}

export type MissedReply = { messageId: string; content: string };

/** `seen` is the document as the model got it. `isLate`: the user was away when the reply ended. */
export function applyEditToTab(
  canvas: CanvasController,
  tab: CanvasTab,
  reply: string,
  sourceMessageId: string,
  circumstances: Pick<NewTextFacts, 'seen' | 'isLate'>,
) {
  const { seen, isLate } = circumstances;
  const isInUse = isPageInUse(canvas.state.snapshot(), tab.id);
  const { result, pending } = computeWithPending(tab, reply, findPending(canvas, tab), seen?.code);
  const { success, newCode, source } = result;
  // Only a whole new text has a `source`. Other edits always wait for the user.
  const judgement: Judgement =
    success && source
      ? judgeNewText({ ...source, ...circumstances, isInUse, newText: newCode, oldText: tab.code })
      : 'offered';

  recordCanvasEditRuntimeResult(tab.id, result);
  if (!success) {
    // If a missed reply's whole text changes nothing, the document already has it.
    const wasApplied = result.noOpReason !== undefined || (isLate && source !== undefined);
    if (!wasApplied) {
      const why = 'Canvas update did not change the document.';
      reportFailedEdit(canvas, sourceMessageId, { why, tabId: tab.id, edit: digestOfEdits(reply) }, isLate);
    }
    noteIneffectiveEdit(canvas, result, pending);
    // The pending suggestion already contains the edit, so show it.
    if (pending && result.noOpReason && !isLate) canvas.presentTab(tab.id);
    return;
  }

  // Removes the note about an earlier, failed attempt.
  canvas.noteFailedEdit(sourceMessageId);
  if (judgement === 'applied') {
    const handledEdits = [digestOfEdits(reply)];
    canvas.updateCode(tab.id, newCode, { sourceMessageId, handledEdits, isRewrite: true });
    canvas.clearReviewSuggestion(tab.id);
  } else {
    const suggestion = buildSuggestion(tab, reply, result, pending, seen?.code);
    // After a stop, the last line of a patch may be cut off, or the lines that replace the deleted ones be missing.
    const isPatchCut =
      result.mode === 'patch' && findEditBlocks(reply, 'CANVAS_PATCH').some(({ isClosed }) => !isClosed);
    canvas.queueReviewSuggestion({
      ...suggestion,
      mayBeIncomplete: judgement === 'mayBeIncomplete' || isPatchCut,
      sourceMessageId,
    });
  }
  if (!isLate) canvas.presentTab(tab.id);
}

/** An open canvas covers the note below the reply, so there is also an alert. */
function reportFailedEdit(canvas: CanvasController, messageId: string, edit: FailedEdit, isLate: boolean) {
  canvas.noteFailedEdit(messageId, edit);
  if (!isLate && canvas.state.snapshot().workspace.isOpen)
    showAlert(currentIosUiText(canvasEditTexts, edit.why), undefined, undefined, { isUnexpected: true });
}

/**
 * The model gets the document without the pending suggestion. So an edit of the same lines replaces what was suggested
 * for them. `pending` is null if nothing of the suggestion is left.
 */
function computeWithPending(
  tab: CanvasTab,
  reply: string,
  pending: CanvasReviewSuggestion | null,
  seenCode?: string,
) {
  const onPending = { result: computeEdit(tab, reply, pending, seenCode), pending };
  if (!pending || isWholeText(onPending.result.mode)) return onPending;
  const result = computeEdit(tab, reply, null, seenCode);
  const missedMore = result.failedSearches.length - onPending.result.failedSearches.length;
  // The model may also quote its earlier edit, which only the suggestion contains.
  if (!result.success || isWholeText(result.mode) || missedMore > 0) return onPending;
  const { status, code } = rebaseReviewSuggestion(tab.code, result.newCode, pending.newCode, true);
  // A whole new text isn't dropped for an edit of single lines. The edit is then reported as failed.
  if (status === 'conflict')
    return missedMore < 0 && !isWholeText(pending.mode) ? { result, pending: null } : onPending;
  if (status === 'already_applied')
    return { result: { ...result, success: false, noOpReason: status }, pending };
  return { result: { ...result, newCode: code }, pending: code === result.newCode ? null : pending };
}

/**
 * Applies an edit of single lines to the pending suggestion, or else to the document. If it no longer fits the
 * document, applies it to the text that the model saw.
 */
function computeEdit(
  tab: CanvasTab,
  reply: string,
  pending: CanvasReviewSuggestion | null,
  seenCode?: string,
) {
  const onLatestText = applyCanvasUpdate(pending?.newCode ?? tab.code, reply, tab.type);
  // A whole new text is compared with the document itself: it may equal the pending suggestion, and would then seem to
  // change nothing.
  const result = isWholeText(onLatestText.mode) ? applyCanvasUpdate(tab.code, reply, tab.type) : onLatestText;
  const mayFitSeenCode = !result.success && !result.noOpReason && !pending && seenCode !== undefined;
  return (mayFitSeenCode && applyToSeenCode(tab, reply, seenCode)) || result;
}

function noteIneffectiveEdit(
  canvas: CanvasController,
  { mode, appliedCount, noOpReason, failedSearches, summary }: CanvasUpdateResult,
  pending: CanvasReviewSuggestion | null,
) {
  const details = { mode, appliedCount, noOpReason, failedSearches, summary };
  if (!noOpReason) console.warn('[CanvasAssistantSync] Canvas update produced no visible changes', details);
  if (pending && failedSearches.length > 0)
    canvas.queueReviewSuggestion({
      ...pending,
      failedCount: (pending.failedCount ?? 0) + failedSearches.length,
    });
}

function buildSuggestion(
  tab: CanvasTab,
  reply: string,
  { mode, newCode, appliedCount, failedSearches, ownSummary }: CanvasUpdateResult,
  pending: CanvasReviewSuggestion | null,
  seenCode?: string,
): CanvasReviewSuggestion {
  const isWhole = isWholeText(mode);
  // Keeps what the user has written since the model saw the document, unless that conflicts.
  const merged =
    isWhole && seenCode !== undefined ? rebaseReviewSuggestion(seenCode, newCode, tab.code) : null;
  const earlier = isWhole ? undefined : pending;
  return {
    tabId: tab.id,
    baseCode: tab.code,
    mode,
    edit: digestOfEdits(reply),
    newCode: merged && merged.status !== 'conflict' ? merged.code : newCode,
    isMerged: merged?.status === 'rebased',
    // Not the result's `summary`, which may say that the edit was applied. That isn't true yet.
    summary: isWhole ? extractSummary(reply) : [earlier?.summary, ownSummary].filter(Boolean).join(' · '),
    appliedCount: appliedCount + (earlier?.appliedCount ?? 0),
    failedCount: failedSearches.length + (earlier?.failedCount ?? 0),
    earlier: earlier ?? undefined,
    createdAt: new Date().toISOString(),
  };
}

/** Edits the text that the model saw, and merges the result with what the user has written since. */
function applyToSeenCode({ code, type }: CanvasTab, reply: string, seenCode: string) {
  const result = applyCanvasUpdate(seenCode, reply, type);
  const merged = rebaseReviewSuggestion(seenCode, result.newCode, code);
  if (!result.success || merged.status !== 'rebased') return null;
  return { ...result, newCode: merged.code, changeLine: merged.changeLine };
}

/**
 * Returns the tab's suggestion, merged with what the user has typed since, without edits that may be incomplete. Null in
 * a conflict, or if nothing is left.
 */
function findPending(canvas: CanvasController, tab: CanvasTab): CanvasReviewSuggestion | null {
  const latest = canvas.state.snapshot().reviewSuggestions[tab.id];
  const suggestion = withoutLatest(latest, ({ mayBeIncomplete }) => mayBeIncomplete);
  if (!suggestion) return null;
  const { status, code } = rebaseReviewSuggestion(suggestion.baseCode, suggestion.newCode, tab.code);
  return status === 'conflict' ? null : { ...suggestion, baseCode: tab.code, newCode: code };
}

export type HarnessCanvasRecoveryRequest = {
  chatId: string | null;
  messageId: string;
  /** Whether the turn has delivered a document without its text. */
  sawDocument: boolean;
  attachments?: MessageAttachment[];
};

/** For a turn that has opened no tab: returns the best file of the chat's project, if the turn has made documents. */
export async function maybeRecoverHarnessCanvas(request: HarnessCanvasRecoveryRequest) {
  const { chatId, messageId, sawDocument, attachments } = request;
  if (!chatId || !(sawDocument || attachments?.some(attachmentSuggestsCanvasRecover))) return null;
  return recoverHarnessProjectArtifact(chatId, messageId);
}
