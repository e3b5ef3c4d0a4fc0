/*
 * Formats a message's time twice for a locale: a short form that leaves out the parts of the date
 * shared with today, and a full form with weekday and time zone.
 */
import { type DateInput, formatLocaleDate } from '@/i18n/format';

export type MessageTimestamp = {
  short: string;
  /** For screen readers. */
  full: string;
};

const CLOCK = { hour: 'numeric', minute: '2-digit' } as const;

/** Returns null if there is no valid time. */
export function formatMessageTimestamp(
  value: DateInput,
  intlLocale: string,
  now: DateInput = Date.now(),
): MessageTimestamp | null {
  // Without this, null would become the first moment of 1970, which is a valid date.
  if (value == null) return null;
  const date = new Date(value);
  if (Number.isNaN(date.getTime())) return null;

  // The default parameter only covers undefined, so null is replaced here.
  const today = new Date(now ?? Date.now());
  const isToday = date.toDateString() === today.toDateString();
  const isThisYear = date.getFullYear() === today.getFullYear();
  return {
    short: formatLocaleDate(intlLocale, date, {
      ...(!isToday && { month: 'short', day: 'numeric' }),
      ...(!isThisYear && { year: 'numeric' }),
      ...CLOCK,
    }),
    full: formatLocaleDate(intlLocale, date, {
      weekday: 'long',
      year: 'numeric',
      month: 'long',
      day: 'numeric',
      ...CLOCK,
      timeZoneName: 'short',
    }),
  };
}
