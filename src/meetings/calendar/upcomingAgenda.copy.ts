/*
 * Defines the agenda's texts: headings, event actions and the time since the last sync.
 */
import { defineCopy } from '@/i18n/copy';

export const getUpcomingAgendaCopy = defineCopy('upcomingAgenda', {
  nextUp: 'Next up',
  laterToday: 'Later today',
  later: 'Later',
  liveNow: 'Live now',
  invited: (count: number) => `${count} invited`,
  notetaker: 'Notetaker',
  addNotetaker: '+ Notetaker',
  join: 'Join',
  record: 'Record',
  noEventsOnDay: 'Nothing scheduled this day.',
  syncing: 'Syncing…',
  syncedJustNow: 'Synced just now',
  // These three texts match the units of `syncFreshness`, and the short unit needs no plural: 1
  // gives "Synced 1m ago".
  syncedMinutesAgo: (count: number) => `Synced ${count}m ago`,
  syncedHoursAgo: (count: number) => `Synced ${count}h ago`,
  syncedDaysAgo: (count: number) => `Synced ${count}d ago`,
});
