import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: 'Semak dan terapkan',
  preparedForReview: 'Kemas kini kanvas sedia untuk disemak.',
  changes: (count) => `${count} perubahan`,
  skipped: (count) => `${count} dilangkau`,
  currentCodeChanged: 'kod semasa telah berubah',
  rebased: 'diselaraskan dengan kod semasa',
  alreadyApplied: 'sudah diterapkan',
  reject: 'Tolak',
  accept: 'Terima',
} satisfies Translation<typeof getCanvasReviewCopy>;
