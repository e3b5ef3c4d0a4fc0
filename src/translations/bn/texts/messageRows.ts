/*
 * Bengali labels for message rows: copying, expanding and collapsing, and whether a message is
 * queued or already taken into account.
 */
import type hindi from '@/translations/hi/texts/messageRows';

const texts: Record<keyof typeof hindi, string> = {
  'Copy message': 'মেসেজ কপি করুন',
  Queued: 'অপেক্ষায় আছে',
  'In context': 'বিবেচনায় নেওয়া হয়েছে',
  Expand: 'খুলুন',
  Collapse: 'বন্ধ করুন',
};

export default texts;
