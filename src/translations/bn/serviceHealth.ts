/*
 * Names the app's features in Bengali for the service health banner.
 */
import type { Translation } from '@/i18n/copy';
import type { getServiceHealthCopy } from '@/shell/banners/serviceHealth.copy';

/**
 * Keys are service identifiers. The values are bare names without verbs, so they can stand in a
 * list or inside a sentence, and other covers features that have no name of their own here.
 */
export default {
  agent: 'এজেন্ট',
  auth: 'সাইন ইন',
  canvas: 'ক্যানভাস',
  chat: 'চ্যাট',
  connections: 'সংযুক্ত অ্যাপ',
  contexts: 'প্রসঙ্গ',
  dictation: 'বলে লেখা',
  images: 'ছবি তৈরি',
  library: 'মিডিয়া সংগ্রহ',
  marketplace: 'মার্কেটপ্লেস',
  media: 'মিডিয়া তৈরি',
  meetings: 'মিটিং',
  music: 'সংগীত তৈরি',
  notifications: 'বিজ্ঞপ্তি',
  plans: 'প্ল্যান',
  recipes: 'রেসিপি',
  research: 'গবেষণা',
  search: 'খোঁজা',
  sharing: 'শেয়ার',
  uploads: 'ফাইল আপলোড',
  video: 'ভিডিও তৈরি',
  voice: 'লাইভ ভয়েস',
  other: 'অন্যান্য ফিচার',
} satisfies Translation<typeof getServiceHealthCopy>;
