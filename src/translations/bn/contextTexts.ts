/*
 * Translates context errors and ready-made instruction templates. The keys are not always a
 * literal guide: the one about publishing a project speaks of a context in Bengali. The {{p0}}
 * marker in the last entry must be kept.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'Failed to publish project': 'প্রসঙ্গ প্রকাশ করা যায়নি',
  'Failed to reprocess document': 'ডকুমেন্ট নতুন করে প্রসেস করা যায়নি',
  'Failed to delete context': 'প্রসঙ্গ মোছা যায়নি',
  'Failed to save output to context': 'উত্তর প্রসঙ্গে সেভ করা যায়নি',
  'Failed to add chat to context': 'চ্যাট প্রসঙ্গে যোগ করা যায়নি',
  TEMPLATES: 'টেমপ্লেট',
  'Define abbreviations': 'সংক্ষেপের অর্থ',
  'Units & currency': 'একক ও মুদ্রা',
  'Tone & audience': 'সুর ও পাঠক',
  'Report every price in USD.': 'সব দাম USD-তে জানান।',
  'Write for a technical audience; keep sentences short.': 'প্রযুক্তি-জানা পাঠকের জন্য লিখুন; বাক্য ছোট রাখুন।',
  'Add instruction: {{p0}}': 'নির্দেশ যোগ করুন: {{p0}}',
} satisfies Translation<typeof contextTexts>;
