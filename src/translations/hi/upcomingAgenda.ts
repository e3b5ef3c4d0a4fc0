/*
 * Holds Hindi text for the upcoming meetings list, its actions and its calendar sync status.
 */
import type { Translation } from '@/i18n/copy';
import type { getUpcomingAgendaCopy } from '@/meetings/calendar/upcomingAgenda.copy';

export default {
  nextUp: 'अगली मीटिंग',
  laterToday: 'आज बाद में',
  later: 'बाद में',
  liveNow: 'अभी लाइव',
  // आमंत्रित does not change with the number, so no plural branch is needed.
  invited: (count) => `${count} आमंत्रित`,
  notetaker: 'नोटटेकर',
  addNotetaker: '+ नोटटेकर',
  join: 'जुड़ें',
  record: 'रिकॉर्ड करें',
  noEventsOnDay: 'इस दिन कुछ तय नहीं है।',
  syncing: 'सिंक हो रहा है…',
  syncedJustNow: 'अभी सिंक हुआ',
  // Picking the unit is left to the caller; 0 gives “0 मिनट पहले…”, not syncedJustNow.
  syncedMinutesAgo: (count) => `${count} मिनट पहले सिंक हुआ`,
  // घंटे is also the correct form for one hour before पहले.
  syncedHoursAgo: (count) => `${count} घंटे पहले सिंक हुआ`,
  syncedDaysAgo: (count) => `${count} दिन पहले सिंक हुआ`,
} satisfies Translation<typeof getUpcomingAgendaCopy>;
