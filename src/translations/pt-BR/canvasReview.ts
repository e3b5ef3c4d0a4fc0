/*
 * Brazilian Portuguese texts for reviewing a proposed canvas update before accepting or rejecting
 * it.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: 'Revisar e aplicar',
  preparedForReview: 'Atualização do quadro pronta para revisão.',
  // 1 gives "1 alteração"; 0 and 2 both take "alterações".
  changes: (count) => `${count} ${count === 1 ? 'alteração' : 'alterações'}`,
  // The feminine form agrees with "alteração", so 1 gives "1 ignorada".
  skipped: (count) => `${count} ${count === 1 ? 'ignorada' : 'ignoradas'}`,
  currentCodeChanged: 'o código atual mudou',
  rebased: 'adaptado ao código atual',
  alreadyApplied: 'já aplicado',
  reject: 'Rejeitar',
  accept: 'Aceitar',
} satisfies Translation<typeof getCanvasReviewCopy>;
