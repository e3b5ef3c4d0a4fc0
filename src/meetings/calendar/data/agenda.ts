import type { CalendarEvent } from '@/meetings/data/calendar/events';
import { startOfDay } from '@/services/calendarDays';

type Timed = Pick<CalendarEvent, 'start_time' | 'end_time'>;

const twoDigits = (value: number) => String(value).padStart(2, '0');
const isValid = (date: Date) => !Number.isNaN(date.getTime());

/** Days are the phone's own: "2025-01-05". */
export const localDayKey = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()].map(twoDigits).join('-');

export const isSameLocalDay = (a: Date, b: Date) => localDayKey(a) === localDayKey(b);

/** By the calendar, so that a change of the clocks shifts nothing. */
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

/** Of a day's events in their order: the one that is on now, or else the first. */
export const pickFeaturedEvent = <Event extends Timed>(events: Event[], now = Date.now()) =>
  events.find((event) => isEventLive(event, now)) ?? events[0];

/** Today, unless it is free and another day isn't. */
export function defaultSelectedDay(events: Timed[], today = new Date()) {
  const firstStart = events.map(startOf).find(isValid);
  return startOfLocalDay(eventsOnLocalDay(events, today).length > 0 ? today : (firstStart ?? today));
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

/** How long ago the last sync was; null when that isn't known. */
export function syncFreshness(time: string | null, now = Date.now()) {
  const minutes = (now - Date.parse(time ?? '')) / 60_000;
  if (Number.isNaN(minutes)) return null;
  if (minutes < 1) return { unit: 'now', count: 0 } as const;
  if (Math.round(minutes) < 60) return { unit: 'minutes', count: Math.round(minutes) } as const;
  if (Math.round(minutes / 60) < 48) return { unit: 'hours', count: Math.round(minutes / 60) } as const;
  return { unit: 'days', count: Math.round(minutes / 1440) } as const;
}
