/*
 * Prepares the times of canvas snapshots for display, as sections by day and as short relative
 * texts. Both functions accept a time that can't be parsed: it becomes NaN, which the grouping
 * turns into day 0 and the relative time passes on to the date format. The current time is a
 * parameter, so that results can be reproduced.
 */
import { formatLocaleDate, formatLocaleRelativeValue } from '@/i18n/format';
import { startOfDay } from '@/services/calendarDays';
import type { CanvasSnapshotSummary } from './snapshots';

export type CanvasSnapshotDaySection = { day: number; title: string; snapshots: CanvasSnapshotSummary[] };

type Wording = { tag: string; today: string; yesterday: string };

/** The latest day comes first. */
export function groupByDay(
  snapshots: CanvasSnapshotSummary[],
  { tag, today, yesterday }: Wording,
  now = new Date(),
) {
  // The keys are starts of days, like the keys of the sections, so a plain lookup finds the two
  // special titles.
  const titles = new Map([
    [startOfDay(now.getTime()), today],
    [startOfDay(now.getTime(), -1), yesterday],
  ]);
  const sections = new Map<number, CanvasSnapshotDaySection>();
  for (const snapshot of snapshots) {
    // A snapshot with an invalid time gets the day 0, which comes last.
    const day = startOfDay(Date.parse(snapshot.createdAt)) || 0;
    // A function, so that a date is only formatted for a new section that is neither today nor
    // yesterday.
    const date = () =>
      formatLocaleDate(tag, snapshot.createdAt, { weekday: 'short', month: 'short', day: 'numeric' });
    const section = sections.get(day) ?? { day, title: titles.get(day) ?? date(), snapshots: [] };
    section.snapshots.push(snapshot);
    sections.set(day, section);
  }
  return [...sections.values()].sort((a, b) => b.day - a.day);
}

/** For example "5 minutes ago". After a day, returns the date and time. */
export function formatRelativeTime(createdAt: string, tag: string, now = Date.now()): string {
  // A time slightly in the future, as from a clock that runs ahead, counts as now. `Math.max`
  // keeps NaN.
  const seconds = Math.max(0, Math.round((now - Date.parse(createdAt)) / 1000));
  // Each unit is rounded from the one before, so 3570 seconds are 60 minutes and then "1 hour
  // ago", never "60 minutes ago".
  const minutes = Math.round(seconds / 60);
  const hours = Math.round(minutes / 60);
  const clock = { hour: 'numeric', minute: '2-digit' } as const;
  // Also true if the time is invalid.
  if (!(hours < 24)) return formatLocaleDate(tag, createdAt, { month: 'short', day: 'numeric', ...clock });

  const ago = (value: number, unit: Intl.RelativeTimeFormatUnit) =>
    formatLocaleRelativeValue(tag, value, unit, { numeric: 'auto' }) ||
    formatLocaleDate(tag, createdAt, clock);
  if (seconds < 60) return ago(0, 'second');
  return minutes < 60 ? ago(-minutes, 'minute') : ago(-hours, 'hour');
}
