import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { shorten } from '@/services/shorten';
import { type CanvasReviewSuggestion, editsOf, isWholeText } from '../edits/canvasUpdate';
import { rebaseReviewSuggestion } from '../edits/rebase';

/**
 * Merges a suggestion with what the user has written since. In a conflict, an edit of single lines can't be accepted,
 * but a whole new text can: it replaces the user's, which becomes a version.
 */
export function fitSuggestion({ baseCode, newCode, mode }: CanvasReviewSuggestion, currentCode: string) {
  const rebase = rebaseReviewSuggestion(baseCode, newCode, currentCode);
  const isConflict = rebase.status === 'conflict';
  const canAccept = !isConflict || isWholeText(mode);
  return { ...rebase, code: isConflict && canAccept ? newCode : rebase.code, canAccept };
}

type Status = ReturnType<typeof fitSuggestion>['status'];

/** A merged text has what the user had written by then. In a conflict, it lacks what they have written since. */
const replacesAll = ({ mode, isMerged }: CanvasReviewSuggestion, status: Status) =>
  isWholeText(mode) && (!isMerged || status === 'conflict');

export function acceptReviewSuggestion(canvas: CanvasController, tabId: string) {
  const { workspace, reviewSuggestions } = canvas.state.snapshot();
  const [tab, suggestion] = [workspace.tabs.find(({ id }) => id === tabId), reviewSuggestions[tabId]];
  if (!tab || !suggestion) return;
  const { newCode, sourceMessageId, failedCount, mode } = suggestion;
  const { status, code, changeLine, canAccept } = fitSuggestion(suggestion, tab.code);
  if (!canAccept) return;
  if (status !== 'already_applied')
    canvas.updateCode(tabId, code, {
      // Without an id, `updateCode` would treat this as typing, and the text before it might not become a version.
      sourceMessageId: sourceMessageId ?? tabId,
      handledEdits: editsOf(suggestion),
      isRewrite: mode === 'rewrite' && replacesAll(suggestion, status) && code === newCode,
      changeLine,
      // The next message still tells the assistant which of its edits failed.
      preserveEditRecoveryState: Boolean(failedCount),
    });
  canvas.clearReviewSuggestion(tabId);
}

/** For example "Shorter intro · 1 skipped · current code changed". */
export function buildCanvasReviewSubtitle(
  suggestion: CanvasReviewSuggestion,
  status: Status,
  copy: ReturnType<typeof getCanvasReviewCopy>,
) {
  const { summary, mayBeIncomplete, appliedCount, failedCount, earlier } = suggestion;
  const notices = {
    current: '',
    conflict: copy.currentCodeChanged,
    rebased: copy.rebased,
    already_applied: copy.alreadyApplied,
  };
  // Leaves space for the notice about the conflict, which may be why "Accept" is disabled.
  const ownSummary = status === 'conflict' ? shorten(summary.trim(), 40) : summary.trim();
  return [
    // The warnings come first, because the assistant's summary may fill all the space.
    mayBeIncomplete && copy.mayLack,
    ownSummary || copy.preparedForReview,
    // Of several suggestions, only some may have a summary.
    replacesAll(suggestion, status)
      ? copy.replacesAll
      : (!ownSummary || earlier) && copy.changes(appliedCount),
    failedCount && copy.skipped(failedCount),
    notices[status],
  ]
    .filter(Boolean)
    .join(' · ');
}
