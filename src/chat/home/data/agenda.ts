/*
 * Chooses the events that the home screen shows and prepares their texts. upcomingHomeEvents
 * filters, sorts and limits them, and agendaRows adds the day, the time and the state of each. The
 * current time is a parameter, so that one moment applies to the whole list and tests can fix it.
 */
import { formatLocaleDate, formatLocaleRelativeDate } from '@/i18n/format';
import { preferTimedEvents } from '@/meetings/calendar/data/agenda';
import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { calendarDaysBetween, DAY_MS } from '@/services/calendarDays';

/**
 * The limit is inclusive: a call can be joined 15 minutes before its start, but not 15.01 minutes
 * before.
 */
const JOIN_WINDOW_MS = 15 * 60_000;

export const SHORT_DAY = { weekday: 'short', month: 'short', day: 'numeric' } as const;

/** Includes events in progress. If whole-day events fill the list, the first timed event replaces the last of them. */
export function upcomingHomeEvents(events: CalendarEvent[], now: number, limit = 3) {
  const found = new Map<string, { event: CalendarEvent; start: number }>();
  for (const event of events) {
    // An unreadable date becomes NaN. Comparisons with NaN are false, so the condition below drops
    // such an event without a separate check.
    const [start, end] = [Date.parse(event.start_time), Date.parse(event.end_time)];
    // Repetitions of an event share its id.
    const key = `${event.id}:${start}`;
    // An event that ends exactly now is over, and one without duration is dropped. Of duplicates,
    // the first in the input wins.
    if (!event.is_deleted && end > now && end > start && !found.has(key)) found.set(key, { event, start });
  }
  const upcoming = [...found.values()].sort((a, b) => a.start - b.start).map(({ event }) => event);
  const shown = upcoming.slice(0, limit);
  const [firstTimed] = preferTimedEvents(upcoming);
  // With leave, birthday, holiday and then a call, the result is leave, birthday, call. The order
  // by start survives, as an event outside `shown` sorts after those in it.
  return !firstTimed || shown.includes(firstTimed) ? shown : [...shown.slice(0, -1), firstTimed];
}

/**
 * Takes the limit before the time, the reverse of upcomingHomeEvents.
 */
export const selectUpcomingEvents = (events: CalendarEvent[], limit = 3, now = Date.now()) =>
  upcomingHomeEvents(events, now, limit);

/** "yesterday", "tomorrow", or else the date, such as "Sat, Mar 15" */
function dayPrefix(start: number, locale: string, now: number) {
  // Counts calendar days, not spans of 24 hours: at 00:30, an event that began an hour ago is
  // already "yesterday".
  const days = calendarDaysBetween(now, start);
  return Math.abs(days) === 1
    ? formatLocaleRelativeDate(locale, now + days * DAY_MS, { now })
    : formatLocaleDate(locale, start, SHORT_DAY);
}

export type AgendaRow = ReturnType<typeof agendaRows>[number];

export const agendaRows = (events: CalendarEvent[], locale: string, now: number) =>
  upcomingHomeEvents(events, now).map((event) => {
    // Ended events are gone by now, so a start in the past is enough for `live`. A running call
    // stays joinable, because its difference to now is zero or negative.
    const start = Date.parse(event.start_time);
    return {
      event,
      day: dayPrefix(start, locale, now),
      time: formatLocaleDate(locale, start, { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' }),
      live: start <= now,
      joinable: /^https?:\/\//i.test(event.meeting_url ?? '') && start - now <= JOIN_WINDOW_MS,
    };
  });
