/*
 * Holds Indonesian text for reviewing a proposed canvas change.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: 'Tinjau dan terapkan',
  preparedForReview: 'Pembaruan kanvas siap ditinjau.',
  // Indonesian nouns do not change after a number, so 1 and 3 share one form.
  changes: (count) => `${count} perubahan`,
  skipped: (count) => `${count} dilewati`,
  currentCodeChanged: 'kode saat ini berubah',
  rebased: 'disesuaikan dengan kode saat ini',
  alreadyApplied: 'sudah diterapkan',
  reject: 'Tolak',
  accept: 'Terima',
} satisfies Translation<typeof getCanvasReviewCopy>;
