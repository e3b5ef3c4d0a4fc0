/*
 * Urdu text for reviewing a prepared canvas update before accepting or rejecting it.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ur');

export default {
  reviewApply: 'جائزہ لے کر لاگو کریں',
  preparedForReview: 'کینوس کی اپ ڈیٹ جائزے کے لیے تیار ہے۔',
  // 1 gives '1 تبدیلی' and 3 gives '3 تبدیلیاں'.
  changes: (count) => plural(count, { one: `${count} تبدیلی`, other: `${count} تبدیلیاں` }),
  // The phrase has no noun to inflect, so one form serves any count.
  skipped: (count) => `${count} نظر انداز`,
  currentCodeChanged: 'موجودہ کوڈ بدل گیا',
  rebased: 'موجودہ کوڈ کے مطابق ڈھالا گیا',
  alreadyApplied: 'پہلے ہی لاگو ہے',
  reject: 'مسترد کریں',
  accept: 'قبول کریں',
} satisfies Translation<typeof getCanvasReviewCopy>;
