import type { LocalizationState } from '@/i18n/LocalizationProvider';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** Returns the age of a meeting, or its date if it was over a week ago. */
export function formatRelativeDate(timestamp: string | null, t: LocalizationState['t']) {
  const time = Date.parse(timestamp ?? '');
  if (Number.isNaN(time)) return '';
  const age = Date.now() - time;
  if (age < MINUTE) return t('composerTools.relative.justNow');
  if (age < HOUR) return t('composerTools.relative.minutesAgo', { count: Math.floor(age / MINUTE) });
  if (age < DAY) return t('composerTools.relative.hoursAgo', { count: Math.floor(age / HOUR) });
  if (age < 7 * DAY) return t('composerTools.relative.daysAgo', { count: Math.floor(age / DAY) });
  return new Date(time).toLocaleDateString(undefined, { month: 'short', day: 'numeric' });
}
