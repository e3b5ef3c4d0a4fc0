/*
 * Words what the assistant did, or could not do, during a turn in Bengali. Fixed strings cover
 * failure reasons and pauses, while small functions build phrases from labels, lists and counts.
 * The failure phrase is derived from the running phrase by swapping its verb ending, so it depends
 * on how the running labels are worded.
 */
import type { getNarrationCopy } from '@/chat/activity/data/steps/narration.copy';
import type { Translation } from '@/i18n/copy';

/**
 * In failed, the optional চ্ in the pattern removes the whole conjunct after vowel stems; dropping
 * only ছে would leave a stray চ্ before the new ending. Text that doesn't end in ছে falls back to
 * the label plus a general failure phrase.
 */
export default {
  // "পড়ছে" → "পড়তে পারেনি", "চালাচ্ছে" → "চালাতে পারেনি"
  failed: (label, whileRunning) =>
    /ছে$/.test(whileRunning) ? whileRunning.replace(/(?:চ্)?ছে$/, 'তে পারেনি') : `${label} — ব্যর্থ হয়েছে`,
  failures: {
    image_moderation: 'ছবি তৈরির পরিষেবা অনুরোধটি ফিরিয়ে দিয়েছে',
    invalid_arguments: 'টুলকে দেওয়া তথ্য সংশোধন করতে হবে',
    program_failed: 'প্রোগ্রাম ত্রুটি নিয়ে বন্ধ হয়েছে',
    timed_out: 'কোড চালানোর সময়সীমা পেরিয়ে গেছে',
    runtime_unavailable: 'কোড চালানোর সুবিধা পাওয়া যাচ্ছে না',
  },
  needsPermission: 'থেমে গেছে — একটি ধাপে আপনার অনুমতি দরকার',
  // Takes an already joined list, such as the result of both or andMore, and closes it with the
  // verb.
  made: (things) => `${things} তৈরি করেছে`,
  both: (first, second) => `${first} ও ${second}`,
  // The count is what remains beyond the things already named: "ক, খ" and 3 give "ক, খ এবং আরও
  // 3টি".
  andMore: (things, count) => `${things} এবং আরও ${count}টি`,
  unfinished: 'কাজ শেষ করা যায়নি',
  // One step is spelled out as a word; other counts use digits with the classifier টি, so 3 gives
  // "3টি ধাপ চালিয়েছে" and 0 would give "0টি".
  ran: (count) => (count === 1 ? 'একটি ধাপ চালিয়েছে' : `${count}টি ধাপ চালিয়েছে`),
} satisfies Translation<typeof getNarrationCopy>;
