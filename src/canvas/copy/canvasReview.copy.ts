/*
 * Holds the texts for reviewing a proposed change and for the notice after a rewrite.
 */
import { defineCopy } from '@/i18n/copy';

export const getCanvasReviewCopy = defineCopy('canvasReview', {
  reviewApply: 'Review and apply',
  preparedForReview: 'Canvas update prepared for review.',
  // Only 1 is singular: 0 gives “0 changes”, and 1 gives “1 change”.
  changes: (count: number) => `${count} ${count === 1 ? 'change' : 'changes'}`,
  replacesAll: 'replaces the whole document',
  mayLack: 'Parts may be missing',
  // Needs no plural, as it has no noun.
  skipped: (count: number) => `${count} skipped`,
  currentCodeChanged: 'current code changed',
  rebased: 'rebased onto current code',
  alreadyApplied: 'already applied',
  reject: 'Reject',
  accept: 'Accept',
  textRewritten: 'The whole text was rewritten.',
  allRewritten: 'Everything was rewritten.',
  undo: 'Undo',
});
