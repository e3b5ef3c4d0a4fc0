/*
 * Arabic texts for reviewing changes to the canvas before they are accepted or rejected.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ar');

export default {
  reviewApply: 'مراجعة وتطبيق',
  preparedForReview: 'تحديث لوحة العمل جاهز للمراجعة.',
  // 3 gives “3 تغييرات”, 11 gives “11 تغييرًا” and 100 gives “100 تغيير”.
  changes: (count) =>
    plural(count, {
      one: `تغيير واحد`,
      two: `تغييران`,
      few: `${count} تغييرات`,
      many: `${count} تغييرًا`,
      other: `${count} تغيير`,
    }),
  // No noun follows the number, so one form fits all counts.
  skipped: (count) => `تم تخطي ${count}`,
  currentCodeChanged: 'تغيّر الكود الحالي',
  rebased: 'أُعيد تطبيقه على الكود الحالي',
  alreadyApplied: 'سبق تطبيقه',
  reject: 'رفض',
  accept: 'قبول',
} satisfies Translation<typeof getCanvasReviewCopy>;
