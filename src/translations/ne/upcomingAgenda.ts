/*
 * Words a calendar agenda in Nepali: what comes next, what is live, and how long ago it was
 * synced.
 */
import type { Translation } from '@/i18n/copy';
import type { getUpcomingAgendaCopy } from '@/meetings/calendar/upcomingAgenda.copy';

export default {
  nextUp: 'अर्को मिटिङ',
  laterToday: 'आज पछि',
  later: 'पछि',
  liveNow: 'अहिले लाइभ',
  invited: (count) => `${count} आमन्त्रित`,
  notetaker: 'नोटटेकर',
  addNotetaker: '+ नोटटेकर',
  join: 'जोडिनुहोस्',
  record: 'रेकर्ड',
  noEventsOnDay: 'यो दिन केही तय छैन।',
  syncing: 'सिंक हुँदै छ…',
  syncedJustNow: 'भर्खरै सिंक भयो',
  // The unit is part of the text, so the caller converts the time and picks the matching function:
  // 5 here gives “5 मिनेटअघि सिंक भयो”.
  syncedMinutesAgo: (count) => `${count} मिनेटअघि सिंक भयो`,
  syncedHoursAgo: (count) => `${count} घण्टाअघि सिंक भयो`,
  syncedDaysAgo: (count) => `${count} दिनअघि सिंक भयो`,
} satisfies Translation<typeof getUpcomingAgendaCopy>;
