/*
 * Translates canvas texts about attached projects, their files and unsaved local edits.
 * Single-word English keys such as More are bare identifiers, while keys with spaces or
 * punctuation need quotes.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Project: 'প্রজেক্ট',
  More: 'আরও',
  View: 'ভিউ',
  'Back to document': 'ডকুমেন্টে ফিরুন',
  'Project files & assets': 'প্রজেক্টের ফাইল ও অ্যাসেট',
  'Local edits are not saved. Review changes': 'এই ডিভাইসের সম্পাদনা সেভ হয়নি। পরিবর্তন দেখুন',
  'No projects attached yet.': 'এখনও কোনো প্রজেক্ট যুক্ত নেই।',
  'Untitled project': 'নামহীন প্রজেক্ট',
  'Project files could not be loaded. Please retry.': 'প্রজেক্টের ফাইল লোড করা যায়নি। আবার চেষ্টা করুন।',
  'Network error': 'নেটওয়ার্কে সমস্যা',
} satisfies Translation<typeof canvasTexts>;
