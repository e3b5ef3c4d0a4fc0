/*
 * Supplies the Bengali wording for the music generation settings, with two functions that build
 * the prompt hint. The text from limit is meant to slot into hint, and satisfies checks the object
 * against the music copy's shape.
 */
import type { Translation } from '@/i18n/copy';
import type { getMusicSettingsCopy } from '@/media/settings/musicSettings.copy';

/**
 * The [Verse] and [Chorus] tags in the hint stay in Latin script because users copy them into the
 * prompt as written.
 */
export default {
  // The leading space and the brackets belong to the result, since hint adds no space of its own:
  // 30 gives " (এই মডেলে প্রায় 30 সেকেন্ড পর্যন্ত)".
  limit: (seconds) => ` (এই মডেলে প্রায় ${seconds} সেকেন্ড পর্যন্ত)`,
  // Expects limit as a ready-made fragment and sets it straight after the word for length, before
  // the comma. A bare number would run into that word.
  hint: (limit) =>
    `দৈর্ঘ্য${limit}, লয়, স্কেল, ঘরানা আর কণ্ঠ থাকবে নাকি শুধু যন্ত্র, সবই প্রম্পটে লিখুন (যেমন “প্রাণবন্ত ইনস্ট্রুমেন্টাল লো-ফাই লুপ, 90 BPM”)। Lyria-তে এগুলোর আলাদা সেটিং নেই — এটি MP3 দেয়। নির্দিষ্ট কথা গাওয়াতে চাইলে [Verse] / [Chorus] ট্যাগের নিচে লিখুন। সত্যিকারের কোনো গান, শিল্পী বা ব্যান্ডের নাম দেবেন না: Google সেগুলো ফিরিয়ে দেয়।`,
  generate: 'সংগীত তৈরি করুন',
  disabledByPolicy: 'আপনার প্রতিষ্ঠানের নীতিতে সংগীত তৈরি বন্ধ আছে।',
} satisfies Translation<typeof getMusicSettingsCopy>;
