/*
 * Nigerian Pidgin text for checking a proposed canvas update before accepting or rejecting it.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: 'Check and apply',
  preparedForReview: 'Canvas update don ready make you check am.',
  // Only exactly 1 takes the singular: 1 gives “1 change”, 0 gives “0 changes”.
  changes: (count) => `${count} ${count === 1 ? 'change' : 'changes'}`,
  // Starts in lower case, like the status phrases below it.
  skipped: (count) => `we skip ${count}`,
  currentCodeChanged: 'the current code don change',
  rebased: 'we don fit am to the current code',
  alreadyApplied: 'e don already enter',
  reject: 'Reject',
  accept: 'Accept',
} satisfies Translation<typeof getCanvasReviewCopy>;
