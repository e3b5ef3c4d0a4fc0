/*
 * Translates the texts for attaching photos, files, projects and recipes to a message, keyed by
 * English wording.
 */
import type { composerTexts } from '@/i18n/composerTexts.copy';
import type { Translation } from '@/i18n/copy';
import { MEDIA_LIBRARY_NAMES } from '@/i18n/featureNames';

/**
 * Placeholders are matched by name, so their order may change: with p0 as 2 and p1 as 5, the
 * attached line reads "5টির মধ্যে 2টি যুক্ত", total first. The two library entries glue a
 * possessive ending that starts with a vowel sign onto the shared library name, so that name has
 * to end in a consonant to stay readable.
 */
export default {
  'Pasted text': 'পেস্ট করা টেক্সট',
  'Choose a source': 'উৎস বেছে নিন',
  'Every slot is full': 'সব জায়গা ভরে গেছে',
  '1 photo': '১টি ছবি',
  'Up to {{p0}}': 'সর্বোচ্চ {{p0}}টি',
  'No slots left': 'জায়গা নেই',
  '{{p0}} MB max': 'সর্বোচ্চ {{p0}} MB',
  'Take a photo now, crop before it attaches': 'এখনই ছবি তুলুন, যোগের আগে ক্রপ করুন',
  'Pick images already on this device': 'এই ডিভাইসের ছবি বেছে নিন',
  'Paste a copied image straight into the message': 'কপি করা ছবি সরাসরি মেসেজে পেস্ট করুন',
  '{{p0}} of {{p1}} attached': '{{p1}}টির মধ্যে {{p0}}টি যুক্ত',
  '{{p0}} slots left': '{{p0}}টি জায়গা বাকি',
  'Remove one to add another': 'নতুন যোগ করতে একটি সরান',
  'Library image': `${MEDIA_LIBRARY_NAMES.bn}ের ছবি`,
  'Library file': `${MEDIA_LIBRARY_NAMES.bn}ের ফাইল`,
  'No recipes found': 'কোনো রেসিপি পাওয়া যায়নি',
  'Try a different search or browse all recipes': 'অন্য কিছু খুঁজুন বা সব রেসিপি দেখুন',
  'A “/” at the start looks for a recipe. To send this as text, put a space before it.':
    'শুরুতে “/” থাকলে রেসিপি খোঁজা হয়। এটি টেক্সট হিসেবে পাঠাতে আগে একটি স্পেস দিন।',
  General: 'সাধারণ',
  Projects: 'প্রজেক্ট',
  'Attach existing files and apps': 'আগের ফাইল ও অ্যাপ যোগ করুন',
  ', {{p0}} meetings': ', {{p0}}টি মিটিং',
} satisfies Translation<typeof composerTexts>;
