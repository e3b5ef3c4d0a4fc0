/*
 * Spanish wording for reviewing a canvas update before accepting or rejecting it, including how
 * many changes it holds and how many were skipped.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: 'Revisar y aplicar',
  preparedForReview: 'Actualización del lienzo lista para revisar.',
  // 1 gives '1 cambio', while 0 and 3 give '0 cambios' and '3 cambios'.
  changes: (count) => `${count} ${count === 1 ? 'cambio' : 'cambios'}`,
  // The participle agrees with the masculine cambio, as in '2 omitidos'.
  skipped: (count) => `${count} ${count === 1 ? 'omitido' : 'omitidos'}`,
  currentCodeChanged: 'el código actual ha cambiado',
  rebased: 'adaptado al código actual',
  alreadyApplied: 'ya aplicado',
  reject: 'Rechazar',
  accept: 'Aceptar',
} satisfies Translation<typeof getCanvasReviewCopy>;
