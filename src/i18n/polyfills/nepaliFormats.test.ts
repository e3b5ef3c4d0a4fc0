/*
 * Holds the handwritten Nepali formats against the output of Node's own `Intl`, for dates and for
 * relative times.
 */
import { nepaliDateFormat, nepaliRelativeTimeFormat } from './nepaliFormats';

// Node has the data for Nepali that Chromium lacks.
const tag = 'ne-NP-u-nu-latn';
/**
 * One moment in each month, from 3 January 01:04 to 25 December 23:04, so that every month name
 * and both halves of the day occur.
 */
const moments = Array.from(
  { length: 12 },
  (_, month) => new Date(2026, month, 3 + month * 2, month * 2 + 1, 4),
);

test.each<Intl.DateTimeFormatOptions>([
  {},
  { dateStyle: 'full' },
  { dateStyle: 'medium', timeStyle: 'short' },
  { weekday: 'short', month: 'short', day: 'numeric', timeZone: 'Pacific/Kiritimati' },
  { month: 'long', year: 'numeric' },
  { weekday: 'short', hour: '2-digit', minute: '2-digit' },
  { hour: 'numeric', minute: '2-digit', hour12: true },
])('dates with %j equal those of the Unicode data', (options) => {
  const [ours, theirs] = [nepaliDateFormat(options), new Intl.DateTimeFormat(tag, options)];
  expect(moments.map(ours.format)).toEqual(moments.map(theirs.format));
});

test.each(['auto', 'always'] as const)(
  'relative times equal those of the Unicode data, with numeric: %s',
  (numeric) => {
    const [ours, theirs] = [
      nepaliRelativeTimeFormat({ numeric }),
      new Intl.RelativeTimeFormat(tag, { numeric }),
    ];
    for (const unit of ['year', 'month', 'week', 'day', 'hour', 'minute', 'second'] as const) {
      // `-0` counts as past, unlike `0`. 123,456 shows the grouping of digits, 1,23,456, and ±2
      // reach the special names for days.
      for (const value of [-5, -2, -1, -0, 0, 1, 2, 123_456]) {
        expect(ours.format(value, unit)).toBe(theirs.format(value, unit));
      }
    }
  },
);
