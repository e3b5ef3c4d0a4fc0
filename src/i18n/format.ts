import { calendarDaysBetween } from '@/services/calendarDays';
import {
  lacksNepali,
  NEPALI_NUMBERS,
  nepaliDateFormat,
  nepaliRelativeTimeFormat,
} from './polyfills/nepaliFormats';

/** A date, milliseconds since the epoch, or a text that `new Date` can parse. */
export type DateInput = Date | number | string | null | undefined;

type RelativeDateOptions = Intl.RelativeTimeFormatOptions & { now?: DateInput };

const UNITS = [
  ['year', 31_536_000_000],
  ['month', 2_592_000_000],
  ['week', 604_800_000],
  ['day', 86_400_000],
  ['hour', 3_600_000],
  ['minute', 60_000],
] as const;

/** Creating a formatter takes far longer than using it. */
function formatterCache<Options, Formatter>(create: (tag: string, options?: Options) => Formatter) {
  const formatters = new Map<string, Formatter>();
  // `variant` separates formatters with the same options, but different time zones.
  return (tag: string, options?: Options, variant = '') => {
    const key = `${tag} ${variant} ${JSON.stringify(options)}`;
    const formatter = formatters.get(key) ?? create(tag, options);
    formatters.set(key, formatter);
    return formatter;
  };
}

const numberFormatter = formatterCache(
  (tag, options?: Intl.NumberFormatOptions) =>
    new Intl.NumberFormat(lacksNepali(tag) ? NEPALI_NUMBERS : tag, options),
);
const dateFormatter = formatterCache((tag, options?: Intl.DateTimeFormatOptions) =>
  lacksNepali(tag) ? nepaliDateFormat(options) : new Intl.DateTimeFormat(tag, options),
);
const relativeTimeFormatter = formatterCache((tag, options?: Intl.RelativeTimeFormatOptions) =>
  lacksNepali(tag) ? nepaliRelativeTimeFormat(options) : new Intl.RelativeTimeFormat(tag, options),
);

function parseDate(value: DateInput): Date | undefined {
  if (value == null) return undefined;
  const date = new Date(value);
  return Number.isNaN(date.getTime()) ? undefined : date;
}

export const formatLocaleNumber = (tag: string, value: number, options?: Intl.NumberFormatOptions) =>
  numberFormatter(tag, options).format(value);

/** Writes a text's digits as the language does: "৭২.১ KB", not "72.1 KB". */
export function inOwnDigits(tag: string, text: string) {
  if (formatLocaleNumber(tag, 0) === '0') return text;
  return text.replace(/\d/g, (digit) => formatLocaleNumber(tag, Number(digit)));
}

/** Returns an empty string if the date is missing or invalid. */
export function formatLocaleDate(tag: string, value: DateInput, options?: Intl.DateTimeFormatOptions) {
  const date = parseDate(value);
  if (!date) return '';
  // A formatter keeps the time zone in which it was created, but the device may travel.
  const zone = String(new Date().getTimezoneOffset());
  return dateFormatter(tag, options, zone).format(date);
}

/** The format of `toLocaleString()` without options. */
export const DATE_AND_TIME = {
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
  second: 'numeric',
} as const;

/** Returns undefined if the platform can't format it. */
export function formatLocaleRelativeValue(
  tag: string,
  value: number,
  unit: Intl.RelativeTimeFormatUnit,
  options?: Intl.RelativeTimeFormatOptions,
): string | undefined {
  try {
    return relativeTimeFormatter(tag, options).format(value, unit);
  } catch {
    return undefined;
  }
}

/** Formats how far away a date is, in the largest unit that fits: "in 2 months", "yesterday", "now". */
export function formatLocaleRelativeDate(tag: string, value: DateInput, options: RelativeDateOptions = {}) {
  const { now = Date.now(), ...relativeOptions } = options;
  const date = parseDate(value);
  const reference = parseDate(now);
  if (!date || !reference) return '';

  const distance = date.getTime() - reference.getTime();
  const [unit, length] =
    UNITS.find(([, start]) => Math.abs(distance) >= start) ?? (['second', 1000] as const);
  const count =
    unit === 'day'
      ? // Otherwise "yesterday" could mean the day before.
        calendarDaysBetween(reference.getTime(), date.getTime())
      : Math.round(distance / length);
  return (
    formatLocaleRelativeValue(tag, count, unit, {
      numeric: 'auto',
      ...relativeOptions,
    }) ?? formatLocaleDate(tag, date, { dateStyle: 'medium', timeStyle: 'short' })
  );
}
