/*
 * Gives the Urdu status words, controls and error messages for a plan that can be paused and
 * edited.
 */
import type { getHarnessPlanCopy } from '@/chat/activity/harnessPlan.copy';
import type { Translation } from '@/i18n/copy';

export default {
  working: 'کام جاری ہے',
  paused: 'موقوف',
  pausing: 'روکا جا رہا ہے…',
  done: 'ہو گیا',
  ended: 'ختم ہو گیا',
  // Arguments arrive as position then count, but Urdu prints the total first: stepOf(2, 5) shows 5
  // before 2.
  stepOf: (position, count) => `${count} میں سے مرحلہ ${position}`,
  // Also total first, so ofSteps(2, 5) puts 5 ahead of 2.
  ofSteps: (completed, total) => `${total} میں سے ${completed}`,
  finishingStep: 'یہ مرحلہ مکمل ہو رہا ہے، پھر آپ ترمیم کر سکیں گے',
  pause: 'وقفہ کریں',
  continue: 'جاری رکھیں',
  addStep: 'مرحلہ شامل کریں',
  needOneStep: 'کم از کم ایک مرحلہ رہنے دیں۔',
  cantPause: 'یہ جواب ابھی روکا نہیں جا سکتا۔',
  failed: 'آپ کی تبدیلیاں لاگو نہیں ہوئیں۔ دوبارہ کوشش کریں۔',
} satisfies Translation<typeof getHarnessPlanCopy>;
