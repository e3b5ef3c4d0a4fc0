/*
 * Bengali states, controls and errors for a plan made of steps that can be paused and changed.
 */
import type { getHarnessPlanCopy } from '@/chat/activity/harnessPlan.copy';
import type { Translation } from '@/i18n/copy';

export default {
  working: 'চলছে',
  paused: 'থামানো আছে',
  pausing: 'থামছে…',
  done: 'সম্পন্ন',
  ended: 'সমাপ্ত',
  // Bengali names the total first, so the parameters appear in reverse: position 2 of 5 gives
  // "5টির মধ্যে ধাপ 2".
  stepOf: (position, count) => `${count}টির মধ্যে ধাপ ${position}`,
  // Same reversal: 3 completed of 7 gives "7টির মধ্যে 3টি".
  ofSteps: (completed, total) => `${total}টির মধ্যে ${completed}টি`,
  finishingStep: 'এই ধাপ শেষ হলেই আপনি বদলাতে পারবেন',
  pause: 'থামান',
  continue: 'চালিয়ে যান',
  addStep: 'ধাপ যোগ করুন',
  needOneStep: 'অন্তত একটি ধাপ রাখুন।',
  cantPause: 'এই কাজটি এখনই থামানো যাচ্ছে না।',
  failed: 'আপনার পরিবর্তন পাঠানো যায়নি। অনুগ্রহ করে আবার চেষ্টা করুন।',
} satisfies Translation<typeof getHarnessPlanCopy>;
