/*
 * Translates the result messages for edits applied to a canvas document. Patches, updates and
 * whole-document updates each have one text for a repeated edit and one for an edit that changed
 * nothing.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The English sentence is the key, so its punctuation counts, including the long dash and the
 * final full stop. Altering a key here without the same change in the English source breaks the
 * pairing.
 */
export default {
  'Canvas patch was already applied.': 'ক্যানভাস প্যাচ আগেই প্রয়োগ করা হয়েছে।',
  'Canvas patch did not change the document.': 'ক্যানভাস প্যাচে ডকুমেন্টের কিছু বদলায়নি।',
  'Canvas update was already applied.': 'ক্যানভাস আপডেট আগেই প্রয়োগ করা হয়েছে।',
  'Canvas update did not change the document.': 'ক্যানভাস আপডেটে ডকুমেন্টের কিছু বদলায়নি।',
  'Canvas document update was already applied.': 'ক্যানভাস ডকুমেন্টের আপডেট আগেই প্রয়োগ করা হয়েছে।',
  'Canvas document update did not change the document.': 'ক্যানভাস ডকুমেন্টের আপডেটে কিছু বদলায়নি।',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'ক্যানভাস ডকুমেন্টের আপডেট বাতিল হয়েছে — ডেটা দুবার এস্কেপ করা ছিল, তাই নতুন লাইনের বদলে এস্কেপ অক্ষর লেখা হতো।',
  'Full rewrite applied.': 'পুরোটা নতুন করে লেখা হয়েছে।',
  'Your manuscript has overlapping unsaved edits. Review this suggestion before applying it.':
    'ডকুমেন্টের এই একই অংশে আপনার কিছু পরিবর্তন আছে, যা এখনো সেভ হয়নি। প্রয়োগ করার আগে এই পরামর্শটি দেখে নিন।',
} satisfies Translation<typeof canvasEditTexts>;
