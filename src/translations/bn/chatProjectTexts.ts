/*
 * Translates the texts for projects attached to a chat, keyed by their English wording. The middle
 * dot in the key for the primary project is part of that key and must match exactly.
 */
import type { Translation } from '@/i18n/copy';
import type { chatProjectTexts } from '@/library/chatProjectTexts.copy';

export default {
  'Projects in this chat': 'এই চ্যাটের প্রজেক্ট',
  Primary: 'প্রধান',
  'Untitled project': 'নামহীন প্রজেক্ট',
  'Primary project · tap to open': 'প্রধান প্রজেক্ট · খুলতে ট্যাপ করুন',
  'Tap to open': 'খুলতে ট্যাপ করুন',
  'Visit site': 'সাইট দেখুন',
  'Attach a project': 'প্রজেক্ট যুক্ত করুন',
  'Manage projects': 'প্রজেক্ট পরিচালনা',
  'Primary, detach, files': 'প্রধান, আলাদা করা, ফাইল',
} satisfies Translation<typeof chatProjectTexts>;
