/*
 * German text for checking proposed canvas changes before they are accepted or rejected, with
 * counts built by small functions.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The three state notes from currentCodeChanged to alreadyApplied start in lower case, unlike the
 * button labels.
 */
export default {
  reviewApply: 'Prüfen und anwenden',
  preparedForReview: 'Die Canvas-Aktualisierung liegt zur Prüfung bereit.',
  // Exactly 1 takes the singular; 0 takes the plural, as in "0 Änderungen".
  changes: (count) => `${count} ${count === 1 ? 'Änderung' : 'Änderungen'}`,
  // The participle does not change with the number, so 1 and 5 share one form.
  skipped: (count) => `${count} übersprungen`,
  currentCodeChanged: 'aktueller Code hat sich geändert',
  rebased: 'an den aktuellen Code angepasst',
  alreadyApplied: 'bereits angewendet',
  reject: 'Ablehnen',
  accept: 'Annehmen',
} satisfies Translation<typeof getCanvasReviewCopy>;
