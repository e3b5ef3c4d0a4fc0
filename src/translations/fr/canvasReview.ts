/*
 * French text for reviewing a proposed canvas update before accepting or refusing it.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

/**
 * Shared by the two count labels below.
 */
const plural = pluralIn('fr');

export default {
  reviewApply: 'Vérifier et appliquer',
  preparedForReview: 'La mise à jour du canevas est prête à être vérifiée.',
  // 1 gives '1 modification', 4 gives '4 modifications'.
  changes: (count) => `${count} ${plural(count, { one: 'modification', other: 'modifications' })}`,
  // The feminine form agrees with 'modification', which the label leaves unsaid: 2 gives '2
  // ignorées'.
  skipped: (count) => `${count} ${plural(count, { one: 'ignorée', other: 'ignorées' })}`,
  currentCodeChanged: 'le code actuel a changé',
  rebased: 'adapté au code actuel',
  alreadyApplied: 'déjà appliqué',
  reject: 'Refuser',
  accept: 'Accepter',
} satisfies Translation<typeof getCanvasReviewCopy>;
