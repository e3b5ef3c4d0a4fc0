/*
 * Sorts chats into date groups and turns timestamps into short texts. Minutes are elapsed time but
 * days are calendar days, so 23:00 yesterday is one day ago at 10:00 today. Both formatters read a
 * timestamp through `readAge` and return an empty text if it can't be parsed. The group titles are
 * fixed keys: a caller can replace them with labels and then join neighbours that ended up with
 * the same label.
 */
import { formatLocaleDate, formatLocaleNumber, formatLocaleRelativeValue } from '@/i18n/format';
import type { LocalizationState } from '@/i18n/LocalizationProvider';
import { calendarDaysBetween, startOfDay } from '@/services/calendarDays';

/** The groups, and how many days before today they begin. */
const RECENT_GROUPS = [
  ['Today', 0],
  ['Yesterday', 1],
  ['Previous 7 Days', 7],
  ['Previous 30 Days', 30],
] as const;

/**
 * Follows from the table, so a group added there also becomes a required key wherever a record
 * covers each `DateGroup`.
 */
export type DateGroup = (typeof RECENT_GROUPS)[number][0] | 'Older';

/** Leaves out empty groups. The chats keep their order. */
export function groupChatsByDate<Chat extends { updated_at: string }>(chats: Chat[], now = Date.now()) {
  const recent = RECENT_GROUPS.map(([title, days]) => ({
    title,
    start: startOfDay(now, -days),
    data: [] as Chat[],
  }));
  const older = { title: 'Older' as const, data: [] as Chat[] };
  for (const chat of chats) {
    const time = Date.parse(chat.updated_at);
    // `find` takes the first group that began before the chat's time, so the table must run from
    // the newest group to the oldest. A time in the future lands in "Today". An unreadable one is
    // NaN, fails each comparison and lands in "Older".
    (recent.find(({ start }) => time >= start) ?? older).data.push(chat);
  }
  return [...recent, older].filter(({ data }) => data.length > 0).map(({ title, data }) => ({ title, data }));
}

export function mergeAdjacentSections<Section extends { title: string; data: unknown[] }>(
  sections: Section[],
) {
  const merged: Section[] = [];
  for (const section of sections) {
    const last = merged.at(-1);
    // Replaces the last section with a copy, because it may be the caller's own object, whose
    // `data` must not grow. Other fields come from the first of the merged sections.
    if (last?.title === section.title)
      merged[merged.length - 1] = { ...last, data: [...last.data, ...section.data] };
    else merged.push(section);
  }
  return merged;
}

const CLOCK = { hour: 'numeric', minute: '2-digit' } as const;
const MONTH_AND_DAY = { month: 'short', day: 'numeric' } as const;

function readAge(timestamp: string, now: number) {
  const time = Date.parse(timestamp);
  if (Number.isNaN(time)) return null;
  return {
    minutes: Math.floor((now - time) / 60_000),
    days: calendarDaysBetween(time, now),
    isThisYear: new Date(time).getFullYear() === new Date(now).getFullYear(),
  };
}

/** Returns a short time: "now", "5m", "3h", "9:05 PM", "2d", "Mar 5", "3/5/24". */
export function formatChatAge(timestamp: string, locale: string, now = Date.now()) {
  const age = readAge(timestamp, now);
  if (!age) return '';
  const { minutes, days, isThisYear } = age;
  const hours = Math.floor(minutes / 60);

  // Also catches times in the future, whose minutes are negative.
  if (minutes < 1) return formatLocaleRelativeValue(locale, 0, 'second', { numeric: 'auto' }) ?? 'now';
  if (minutes < 60) return formatCompactAge(locale, minutes, 'minute', 'm');
  // Hours count only within today: at 02:00, a chat from 23:00 is three hours old but gets "1d".
  if (days === 0 && hours < 6) return formatCompactAge(locale, hours, 'hour', 'h');
  if (days === 0) return formatLocaleDate(locale, timestamp, CLOCK);
  if (days < 7) return formatCompactAge(locale, days, 'day', 'd');
  if (isThisYear) return formatLocaleDate(locale, timestamp, MONTH_AND_DAY);
  return formatLocaleDate(locale, timestamp, { month: 'numeric', day: 'numeric', year: '2-digit' });
}

function formatCompactAge(locale: string, value: number, unit: 'minute' | 'hour' | 'day', suffix: string) {
  try {
    const withUnit = formatLocaleNumber(locale, value, { style: 'unit', unit, unitDisplay: 'narrow' });
    // A phone that ignores the unit style returns the bare number, such as "5" for five minutes.
    // Equal texts thus mean that the unit is missing and the fallback is needed.
    if (withUnit !== formatLocaleNumber(locale, value)) return withUnit;
  } catch {
    // Some phones don't accept the unit style, others ignore it.
  }
  // Relative formats take the past as a negative value. The plain suffix is the last resort.
  return formatLocaleRelativeValue(locale, -value, unit, { style: 'narrow' }) ?? `${value}${suffix}`;
}

/** Returns the time for a folder's list: "Just now", "5m ago", "9:05 PM", "Yesterday, 9:05 PM", "Mar 5, 9:05 PM". */
export function formatRowTime(
  timestamp: string,
  { intlLocale, t }: Pick<LocalizationState, 'intlLocale' | 't'>,
  now = Date.now(),
) {
  const age = readAge(timestamp, now);
  if (!age) return '';
  const { minutes, days } = age;
  if (minutes < 1) return t('composerTools.relative.justNow');
  if (minutes < 60)
    return t('composerTools.relative.minutesAgo', { count: formatLocaleNumber(intlLocale, minutes) });

  const clock = formatLocaleDate(intlLocale, timestamp, CLOCK);
  if (days === 0) return clock;
  return `${days === 1 ? t('sidebar.yesterday') : formatLocaleDate(intlLocale, timestamp, MONTH_AND_DAY)}, ${clock}`;
}
