/*
 * Bengali text for the upcoming meetings agenda, including invitations, joining, recording and how
 * long ago the calendar synced.
 */
import type { Translation } from '@/i18n/copy';
import type { getUpcomingAgendaCopy } from '@/meetings/calendar/upcomingAgenda.copy';

export default {
  nextUp: 'পরের মিটিং',
  laterToday: 'আজ পরে',
  later: 'পরে',
  liveNow: 'এখন চলছে',
  // জন is the classifier for people, used here instead of টি: 5 gives "5 জন আমন্ত্রিত".
  invited: (count) => `${count} জন আমন্ত্রিত`,
  notetaker: 'নোটটেকার',
  addNotetaker: '+ নোটটেকার',
  join: 'যোগ দিন',
  record: 'রেকর্ড',
  noEventsOnDay: 'এই দিনে কিছু নির্ধারিত নেই।',
  syncing: 'সিঙ্ক হচ্ছে…',
  syncedJustNow: 'এইমাত্র সিঙ্ক হয়েছে',
  // The caller chooses the unit; nothing here converts, so 90 would read "90 মিনিট আগে", not an
  // hour and a half.
  syncedMinutesAgo: (count) => `${count} মিনিট আগে সিঙ্ক হয়েছে`,
  syncedHoursAgo: (count) => `${count} ঘণ্টা আগে সিঙ্ক হয়েছে`,
  syncedDaysAgo: (count) => `${count} দিন আগে সিঙ্ক হয়েছে`,
} satisfies Translation<typeof getUpcomingAgendaCopy>;
