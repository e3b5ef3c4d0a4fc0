/*
 * Holds the Urdu text for an agenda of upcoming meetings, including the notetaker controls and
 * calendar sync age.
 */
import type { Translation } from '@/i18n/copy';
import type { getUpcomingAgendaCopy } from '@/meetings/calendar/upcomingAgenda.copy';

export default {
  nextUp: 'اگلی باری',
  laterToday: 'آج بعد میں',
  later: 'بعد میں',
  liveNow: 'ابھی جاری',
  // The word for invited stays the same for 1 or 12 people.
  invited: (count) => `${count} مدعو`,
  notetaker: 'نوٹ نویس',
  addNotetaker: '+ نوٹ نویس',
  join: 'شامل ہوں',
  record: 'ریکارڈ کریں',
  noEventsOnDay: 'اس دن کچھ طے نہیں۔',
  syncing: 'سنک ہو رہا ہے…',
  syncedJustNow: 'ابھی سنک ہوا',
  // The caller chooses the unit; no minutes are converted to hours here.
  syncedMinutesAgo: (count) => `${count} منٹ پہلے سنک ہوا`,
  syncedHoursAgo: (count) => `${count} گھنٹے پہلے سنک ہوا`,
  syncedDaysAgo: (count) => `${count} دن پہلے سنک ہوا`,
} satisfies Translation<typeof getUpcomingAgendaCopy>;
