/*
 * Builds short texts about a context: how long ago something happened, whom it is shared with, and
 * the initials of a name. The functions keep no state. Callers pass in the texts and the current
 * time, so they decide when an age is worked out again.
 */
import type { getContextsTabCopy } from '@/contexts/contextsTab.copy';
import { type ContextDetailCopy, SHORT_DATE } from '@/contexts/data/contextDetailCopy';
import type { ContextRecord } from '@/contexts/data/contextRecord';
import { formatLocaleDate } from '@/i18n/format';
import { calendarDaysBetween } from '@/services/calendarDays';

/** Returns '' for an invalid time, as all comparisons with NaN are false. */
export function formatRelativeTime(
  time: string | null,
  copy: ReturnType<typeof getContextsTabCopy>,
  intlLocale: string,
  now: number,
) {
  const then = Date.parse(time ?? '');
  const seconds = Math.floor((now - then) / 1000);
  if (seconds < 60) return copy.justNow;
  if (seconds < 3600) return copy.minutesAgo(Math.floor(seconds / 60));
  if (seconds < 86_400) return copy.hoursAgo(Math.floor(seconds / 3600));
  // From 24 hours on, midnights count: from Monday 23:00 to Wednesday 00:30 is 25.5 hours, but
  // gives 2 days and not "yesterday".
  const days = calendarDaysBetween(then, now);
  if (days <= 1) return copy.yesterday;
  return days < 7 ? copy.daysAgo(days) : formatLocaleDate(intlLocale, time, SHORT_DATE);
}

/** Returns, for example, "Ines, Piet +3". */
export function sharedWithLabel(
  { shared_with_count: count, shared_with_preview: names }: ContextRecord,
  { text }: ContextDetailCopy,
) {
  if (count <= 0) return null;
  // The count can be known without names, and then the label only gives the number of people.
  if (names.length === 0) return text(count === 1 ? 'share.person' : 'share.people', { count });
  return names.join(', ') + (count > names.length ? ` +${count - names.length}` : '');
}

/**
 * Uses the first two words, so "Annual tax report" gives "AT". The spread splits by code points,
 * so an emoji isn't cut in half. A null or blank name gives "?".
 */
export const initials = (name: string | null) =>
  (name ?? '')
    .trim()
    .split(/\s+/, 2)
    .map((word) => [...word][0]?.toUpperCase())
    .join('') || '?';
