/*
 * Holds the Simplified Chinese text for reviewing a proposed canvas update before accepting or
 * rejecting it.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: '查看并应用',
  preparedForReview: '画布更新已就绪，请查看。',
  // Chinese nouns take no plural, so 1 and 3 use the same wording.
  changes: (count) => `${count} 处更改`,
  skipped: (count) => `已跳过 ${count} 处`,
  currentCodeChanged: '当前代码已更改',
  rebased: '已基于当前代码调整',
  alreadyApplied: '已应用过',
  reject: '拒绝',
  accept: '接受',
} satisfies Translation<typeof getCanvasReviewCopy>;
