/*
 * Words the Bengali review step for a proposed canvas change: what it alters, whether parts were
 * skipped or may be missing, and the choice to accept, reject or undo.
 */
import type { getCanvasReviewCopy } from '@/canvas/copy/canvasReview.copy';
import type { Translation } from '@/i18n/copy';

export default {
  reviewApply: 'দেখে নিয়ে প্রয়োগ করুন',
  preparedForReview: 'ক্যানভাস আপডেট দেখার জন্য প্রস্তুত।',
  // A count of 1 and a count of 4 use the same noun form.
  changes: (count) => `${count}টি পরিবর্তন`,
  replacesAll: 'পুরো ডকুমেন্ট বদলে দেয়',
  mayLack: 'কিছু অংশ বাদ পড়ে থাকতে পারে',
  skipped: (count) => `${count}টি বাদ গেছে`,
  currentCodeChanged: 'বর্তমান কোড বদলে গেছে',
  rebased: 'বর্তমান কোডের সঙ্গে মেলানো হয়েছে',
  alreadyApplied: 'আগেই প্রয়োগ হয়েছে',
  reject: 'প্রত্যাখ্যান করুন',
  accept: 'গ্রহণ করুন',
  textRewritten: 'পুরো লেখাটি নতুন করে লেখা হয়েছে।',
  allRewritten: 'সবকিছু নতুন করে লেখা হয়েছে।',
  undo: 'আগের মতো',
} satisfies Translation<typeof getCanvasReviewCopy>;
