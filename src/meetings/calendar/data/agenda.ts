import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { startOfDay } from '@/services/calendarDays';

type Timed = Pick<CalendarEvent, 'start_time' | 'end_time'>;

const twoDigits = (value: number) => String(value).padStart(2, '0');
const isValid = (date: Date) => !Number.isNaN(date.getTime());

/** Returns the date in the device's time zone, such as "2025-01-05". */
export const localDayKey = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()].map(twoDigits).join('-');

export const isSameLocalDay = (a: Date, b: Date) => localDayKey(a) === localDayKey(b);

/** `daysLater` adds calendar days, which don't always have 24 hours. */
export const startOfLocalDay = (date: Date, daysLater = 0) => new Date(startOfDay(date.getTime(), daysLater));

/** From Monday to Sunday. */
export function weekContaining(date: Date) {
  const sinceMonday = (date.getDay() + 6) % 7;
  return Array.from({ length: 7 }, (_, day) => startOfLocalDay(date, day - sinceMonday));
}

const startOf = ({ start_time }: Timed) => new Date(start_time);

export const eventsOnLocalDay = <Event extends Timed>(events: Event[], day: Date) =>
  events
    .filter((event) => isSameLocalDay(startOf(event), day))
    .sort((a, b) => startOf(a).getTime() - startOf(b).getTime());

export const daysWithEvents = (events: Timed[]) =>
  new Set(events.map(startOf).filter(isValid).map(localDayKey));

export const isEventLive = ({ start_time, end_time }: Timed, now = Date.now()) =>
  Date.parse(start_time) <= now && now < Date.parse(end_time);

/** When the clocks change, a day may have only 23 hours. */
const SHORTEST_DAY_MS = 23 * 3_600_000;

/** Leaves out events that last the whole day, such as a holiday, unless there are no others. */
export function preferTimedEvents<Event extends Timed>(events: Event[]) {
  const timed = events.filter(
    ({ start_time, end_time }) => !(Date.parse(end_time) - Date.parse(start_time) >= SHORTEST_DAY_MS),
  );
  return timed.length > 0 ? timed : events;
}

/**
 * Returns the event in progress, or else the first one. Of several in progress, a call wins: the others may only reserve
 * the time. Expects the sorted events of one day.
 */
export function pickFeaturedEvent<Event extends Timed & { meeting_url?: string | null }>(
  events: Event[],
  now = Date.now(),
) {
  const timed = preferTimedEvents(events);
  const live = timed.filter((event) => isEventLive(event, now));
  return live.findLast(({ meeting_url }) => meeting_url) ?? live[0] ?? timed[0];
}

/**
 * Returns today, or the first event's day if today has none. Leaves out ended events, which a list from an earlier day
 * contains.
 */
export function defaultSelectedDay(events: Timed[], today = new Date()) {
  const firstStart = events
    .filter(({ end_time }) => !(Date.parse(end_time) < today.getTime()))
    .map(startOf)
    .find(isValid);
  // An event that is still going on may have begun days ago.
  const isLater = firstStart && firstStart > today && eventsOnLocalDay(events, today).length === 0;
  return startOfLocalDay(isLater ? firstStart : today);
}

export function formatClock24(time: string) {
  const date = new Date(time);
  return isValid(date) ? `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}` : '—';
}

export const formatClockRange = ({ start_time, end_time }: Timed) =>
  `${formatClock24(start_time)} – ${formatClock24(end_time)}`;

/** 90 gives "1h 30m". */
export function compactDuration(minutes: number) {
  if (minutes < 60) return `${minutes}m`;
  return `${Math.floor(minutes / 60)}h${minutes % 60 > 0 ? ` ${minutes % 60}m` : ''}`;
}

/** Returns the time since the last sync, or null if unknown. */
export function syncFreshness(time: string | null, now = Date.now()) {
  const minutes = (now - Date.parse(time ?? '')) / 60_000;
  if (Number.isNaN(minutes)) return null;
  if (minutes < 1) return { unit: 'now', count: 0 } as const;
  if (Math.round(minutes) < 60) return { unit: 'minutes', count: Math.round(minutes) } as const;
  if (Math.round(minutes / 60) < 48) return { unit: 'hours', count: Math.round(minutes / 60) } as const;
  return { unit: 'days', count: Math.round(minutes / 1440) } as const;
}
