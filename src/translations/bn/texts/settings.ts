/*
 * Bengali labels for language, appearance, text size and signed-in devices.
 */
import type hindi from '@/translations/hi/texts/settings';

/**
 * Compact, Standard and Large become small, normal and large, so they read as one scale of text
 * sizes.
 */
const texts: Record<keyof typeof hindi, string> = {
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
  'This screen isn’t built yet.': 'এই স্ক্রিনটি এখনও তৈরি হয়নি।',
};

export default texts;
