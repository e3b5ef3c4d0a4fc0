/*
 * Bengali wording for connecting, syncing and disconnecting calendars and for recording meetings
 * automatically.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'মিটিং সেটিংস',
  calendarIntegration: 'ক্যালেন্ডার ইন্টিগ্রেশন',
  connectGoogle: 'Google Calendar সংযুক্ত করুন',
  autoRecord: 'আপনার মিটিং নিজে থেকে রেকর্ড করুন',
  connectMicrosoft: 'Microsoft Calendar সংযুক্ত করুন',
  linkOnPhone: 'আপনার ফোনের Marrowtide অ্যাপে ক্যালেন্ডার সংযুক্ত করুন। তারপর সেটি এখানেও দেখা যাবে।',
  syncing: 'ক্যালেন্ডার সিঙ্ক হচ্ছে…',
  // Adds "Calendar" itself, so name must be the provider alone: "Google" gives "Google Calendar
  // সংযুক্ত আছে", while "Google Calendar" would repeat the word.
  connected: (name) => `${name} Calendar সংযুক্ত আছে`,
  autoRecordMeetings: 'মিটিং নিজে থেকে রেকর্ড করুন',
  disconnectTitle: 'ক্যালেন্ডার বিচ্ছিন্ন করবেন?',
  disconnectBody: 'এতে আপনার ক্যালেন্ডারের ইভেন্ট সিঙ্ক হওয়া বন্ধ হবে।',
  cancel: 'বাতিল করুন',
  disconnect: 'বিচ্ছিন্ন করুন',
  disconnecting: 'বিচ্ছিন্ন হচ্ছে…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
