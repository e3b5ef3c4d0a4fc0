/*
 * Bengali wording for the meetings tab: upcoming and past lists, deletion, repeated transcription
 * and empty states. The upcoming list has one description for calendar events and another that
 * asks the user to connect a calendar.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'আসন্ন',
  past: 'আগের',
  failedToLoad: 'মিটিং লোড করা যায়নি।',
  deleteMeeting: 'মিটিং মুছুন',
  // Quoting the title lets it stand as the object without a Bengali case ending.
  deleteMeetingDescription: (title) => `আপনি কি সত্যিই “${title}” মুছতে চান?`,
  cancel: 'বাতিল করুন',
  delete: 'মুছুন',
  error: 'ত্রুটি',
  failedToDelete: 'মিটিং মোছা যায়নি।',
  retryTranscription: 'আবার ট্রান্সক্রাইব করবেন?',
  // Names the meeting, unlike the short retryTranscription text that asks the same question.
  retryTranscriptionDescription: (title) => `“${title}” আবার ট্রান্সক্রাইব করবেন?`,
  retry: 'আবার চেষ্টা',
  retryStarted: 'আবার চেষ্টা শুরু হয়েছে',
  retryFailed: 'আবার চেষ্টা ব্যর্থ হয়েছে',
  failedToRetry: 'ট্রান্সক্রিপশন আবার শুরু করা যায়নি।',
  noUpcomingMeetings: 'কোনো আসন্ন মিটিং নেই',
  upcomingDescription: 'আপনার ক্যালেন্ডারের আসন্ন ইভেন্ট এখানে দেখা যাবে।',
  connectCalendar: 'ক্যালেন্ডার সংযুক্ত করুন',
  disconnectedCalendarDescription: 'আসন্ন মিটিং দেখতে ও নিজে থেকে রেকর্ড করতে Google Calendar সংযুক্ত করুন।',
  noMatchingMeetings: 'কোনো মিটিং মেলেনি',
  adjustSearch: 'খোঁজ বা ফিল্টার বদলে দেখুন।',
  creationDisabled: 'আপনার প্রতিষ্ঠানের নীতিতে মিটিং তৈরি বন্ধ আছে।',
} satisfies Translation<typeof getMeetingsTabCopy>;
