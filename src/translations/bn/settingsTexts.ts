import type { Translation } from '@/i18n/copy';
import type { settingsTexts } from '@/settings/settingsTexts.copy';

export default {
  Language: 'ভাষা',
  'Colour theme': 'রঙের থিম',
  Appearance: 'চেহারা',
  Automatic: 'স্বয়ংক্রিয়',
  Light: 'হালকা',
  Dark: 'গাঢ়',
  'Text size': 'লেখার আকার',
  Compact: 'ছোট',
  Standard: 'স্বাভাবিক',
  Large: 'বড়',
  'Signed-in devices': 'সাইন ইন করা ডিভাইস',
  'Sign out': 'সাইন আউট করুন',
  'Failed to update language': 'ভাষা পরিবর্তন করা যায়নি',
} satisfies Translation<typeof settingsTexts>;
