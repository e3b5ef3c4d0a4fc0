/*
 * Builds the Urdu labels, action captions and ready-made prompt for a chat's empty state. Fixed
 * words are plain strings, while texts that carry a title or noun are functions.
 */
import type { getChipEmptyStateCopy } from '@/chat/home/chipEmptyState.copy';
import type { Translation } from '@/i18n/copy';

export default {
  word: { upcoming: 'آئندہ', inProgress: 'جاری ہے', join: 'شامل ہوں' },
  noun: { sources: 'مآخذ' },
  label: { nextMeeting: 'آپ کی اگلی میٹنگ' },
  action: {
    // An empty title would leave a leading space before the Urdu words, and trim removes it.
    prepFor: (title) => `${title} کی تیاری`.trim(),
    // Urdu quotation marks open with ” and close with “, the reverse of English curly quotes.
    resume: (title) => `”${title}“ جاری رکھیں`,
    browse: (noun) => `${noun} دیکھیں`,
  },
  prompt: {
    // A falsy when drops the brackets together with their leading space, so the sentence closes up
    // after the title.
    prepareMeeting: (title, when) =>
      `میری آئندہ میٹنگ ”${title}“${when ? ` (${when})` : ''} کی تیاری میں مدد کریں۔ ایجنڈے اور شرکا کا جائزہ لیں، پھر مجھے گفتگو کے اہم نکات، اچھے سوالات اور تیاری کی چیزیں بتائیں۔`,
  },
} satisfies Translation<typeof getChipEmptyStateCopy>;
