/*
 * Japanese text for reviewing proposed canvas changes before accepting or rejecting them.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: '確認して適用',
  preparedForReview: 'キャンバスの更新を確認できます。',
  // The counter 件 works for any number: 1 gives '1件の変更'.
  changes: (count) => `${count}件の変更`,
  // A count of 2 gives '2件スキップ'.
  skipped: (count) => `${count}件スキップ`,
  currentCodeChanged: '現在のコードが変更されています',
  rebased: '現在のコードに合わせて調整済み',
  alreadyApplied: '適用済み',
  reject: '却下',
  accept: '承認',
} satisfies Translation<typeof getCanvasReviewCopy>;
