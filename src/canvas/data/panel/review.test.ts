/*
 * Checks when a suggestion's subtitle states the number of changes: if it has no summary, or if it
 * contains an earlier suggestion. With the status "current", no notice about the status is added.
 */
import { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import { currentCopy } from '@/i18n/copy';
import { buildCanvasReviewSubtitle } from './review';

test.each([
  ['Shorter intro', false, 'Shorter intro'],
  ['', false, 'Canvas update prepared for review. · 2 changes'],
  // The summary may speak of one of the two changes only.
  ['Shorter intro', true, 'Shorter intro · 2 changes'],
])(
  'a suggestion with the summary "%s", which contains an earlier one: %s',
  (summary, hasEarlier, expected) => {
    const suggestion = {
      tabId: 'a',
      newCode: '',
      summary,
      mode: 'patch' as const,
      appliedCount: 2,
      createdAt: '',
    };
    // The same object can serve as the earlier suggestion, because only its presence counts.
    const earlier = hasEarlier ? suggestion : undefined;
    const copy = currentCopy(getCanvasReviewCopy);
    expect(buildCanvasReviewSubtitle({ ...suggestion, earlier }, 'current', copy)).toBe(expected);
  },
);
