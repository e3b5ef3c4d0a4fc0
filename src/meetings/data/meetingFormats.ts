/*
 * Turns dates, numbers and lengths of time into text for one locale. The unchecked `locale` is
 * used twice: as it is for the wording, and resolved to an Intl locale for dates and clock digits.
 * The returned functions keep both, so a change of language needs a new set.
 */
import { type DateInput, formatLocaleDate, formatLocaleNumber } from '@/i18n/format';
import { getIntlLocale, resolveUiLocale } from '@/i18n/locales';
import { getMeetingDetailCopy } from '../meetingDetail.copy';

/**
 * Without grouping, a transcript position of 1,000 minutes or more stays free of a thousands
 * separator.
 */
const CLOCK_DIGITS = { minimumIntegerDigits: 2, useGrouping: false };

/** Texts about meetings, and functions that format values in the same language. */
export function getMeetingFormats(locale?: unknown) {
  const { text, formatNumber } = getMeetingDetailCopy(locale);
  const intlLocale = getIntlLocale(resolveUiLocale(locale));

  const formatDate = (instant: DateInput, options?: Intl.DateTimeFormatOptions) =>
    formatLocaleDate(intlLocale, instant, options);
  const formatTime = (instant: DateInput) => formatDate(instant, { hour: 'numeric', minute: '2-digit' });

  // Expects whole minutes. For example, 90 gives 1 hour and 30 minutes, while 120 leaves no
  // remainder and takes the text with hours alone.
  function formatMinutes(total: number) {
    if (total < 60) return text('duration.minutes', { count: formatNumber(total) });
    const [hours, minutes] = [formatNumber(Math.floor(total / 60)), formatNumber(total % 60)];
    return total % 60 > 0
      ? text('duration.hoursMinutes', { hours, minutes })
      : text('duration.hours', { count: hours });
  }

  return {
    text,
    formatNumber,
    formatDate,
    formatTimeRange: (start: DateInput, end: DateInput) => `${formatTime(start)} – ${formatTime(end)}`,
    /** At least one minute. Null if there is no duration. */
    formatDuration: (seconds: number | null) =>
      seconds ? formatMinutes(Math.max(Math.floor(seconds / 60), 1)) : null,
    // Unlike `formatDuration`, this can return zero minutes, as `durationMinutes` rounds and has
    // no lower limit of one.
    formatDurationBetween: (start: string, end: string) => formatMinutes(durationMinutes(start, end)),
    /** For example, 3725 gives "62:05". */
    formatTimestamp: (seconds: number | null) =>
      seconds === null
        ? ''
        : [seconds / 60, seconds % 60]
            .map((part) => formatLocaleNumber(intlLocale, Math.floor(part), CLOCK_DIGITS))
            .join(':'),
  };
}

export type MeetingFormats = ReturnType<typeof getMeetingFormats>;
export type MeetingTextKey = Parameters<MeetingFormats['text']>[0];

/** Returns 0 if a time is invalid or the end is before the start. */
export const durationMinutes = (start: string, end: string) =>
  Math.max(Math.round((Date.parse(end) - Date.parse(start)) / 60_000), 0) || 0;
