/*
 * Maps English meeting texts to Bengali, from uploads and the notetaker to transcripts, speakers
 * and action items. Inserted values are marked by {{p0}} and {{p1}}, which the translations carry
 * over and place where Bengali word order needs them.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Apostrophes in these keys are straight, hence the double quotes around them, and the file-format
 * key has two spaces on both sides of the dot; both details are part of the key. Participant
 * counts share one translation, since "জন" counts people without changing the noun: 1 gives "1 জন
 * অংশগ্রহণকারী" and 5 gives "5 জন অংশগ্রহণকারী".
 */
export default {
  'Room {{p0}}': 'রুম {{p0}}',
  'Meeting {{p0}}': 'মিটিং {{p0}}',
  'Transcript – {{p0}}': 'ট্রান্সক্রিপ্ট – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV বা AAC  ·  {{p0}} পর্যন্ত',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'এটি বন্ধ করতে পারেন — আপলোড চলতে থাকবে, তৈরি হলে মিটিংটি আপনার তালিকায় দেখা যাবে।',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Zoom, Google Meet বা Microsoft Teams মিটিংয়ের লিংক দিন।',
  "Couldn't add the notetaker. Please try again.": 'নোটটেকার যোগ করা যায়নি। আবার চেষ্টা করুন।',
  "Couldn't remove the notetaker. Please try again.": 'নোটটেকার সরানো যায়নি। আবার চেষ্টা করুন।',
  'No speech was detected in this recording.': 'এই রেকর্ডিংয়ে কোনো কথা পাওয়া যায়নি।',
  'Auto-record is off for this organization': 'এই প্রতিষ্ঠানের জন্য অটো-রেকর্ড বন্ধ আছে',
  '{{p0}} participant': '{{p0}} জন অংশগ্রহণকারী',
  '{{p0}} participants': '{{p0}} জন অংশগ্রহণকারী',
  "Couldn't rename the meeting. Please try again.": 'মিটিংয়ের নাম বদলানো যায়নি। আবার চেষ্টা করুন।',
  'Chat: {{p0}}': 'চ্যাট: {{p0}}',
  'Show more': 'আরও দেখুন',
  'Show less': 'কম দেখুন',
  'View all {{p0}}': 'সব {{p0}}টি দেখুন',
  '{{p0}} action: {{p1}}': '{{p0}} কাজ: {{p1}}',
  Completed: 'সম্পন্ন',
  Incomplete: 'অসম্পূর্ণ',
  'Due {{p0}}': 'সময়সীমা: {{p0}}',
  'Jump to transcript at {{p0}}': 'ট্রান্সক্রিপ্টের {{p0}}-এ যান',
  'Evidence ·': 'প্রমাণ ·',
  'Failed to update the action item.': 'কাজটি আপডেট করা যায়নি।',
  'All speakers': 'সব বক্তা',
  Unknown: 'অজানা',
  'Filter by speaker, currently {{p0}}': 'বক্তা অনুযায়ী ফিল্টার, এখন {{p0}}',
  'No lines match this search.': 'এই খোঁজে কোনো লাইন মেলেনি।',
  'Clear filters': 'ফিল্টার সরান',
  'Tap a speaker name to rename or identify them.': 'নাম বদলাতে বা শনাক্ত করতে বক্তার নামে ট্যাপ করুন।',
} satisfies Translation<typeof meetingTexts>;
