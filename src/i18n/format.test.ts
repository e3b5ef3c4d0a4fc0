/*
 * Checks numbers, dates and relative times in several languages, including missing input and a
 * platform without relative times. Most relative cases pass a fixed `now`, so the results don't
 * depend on the clock.
 */
import {
  formatLocaleDate,
  formatLocaleNumber,
  formatLocaleRelativeDate,
  formatLocaleRelativeValue,
  inOwnDigits,
} from './format';

const now = new Date('2026-12-26T12:00:00Z');
const MINUTE = 60_000;
const DAY = 24 * 60 * MINUTE;

// Halves round upwards: 90 seconds are 1.5 minutes and give 2, but -1.5 gives -1. In the same way,
// 45 days are 1.5 months of 30 days, so they read "in 2 months" ahead and "last month" back.
test.each([
  [-90_000, 'en', '1 minute ago'],
  [90_000, 'en', 'in 2 minutes'],
  [45 * DAY, 'en', 'in 2 months'],
  [-45 * DAY, 'en', 'last month'],
  [0, 'en', 'now'],
  [-DAY, 'hi-IN', 'कल'],
  [-3 * DAY, 'ne-NP-u-nu-latn', '3 दिन पहिले'],
  [-3 * DAY, 'bn-BD', '৩ দিন আগে'],
])('%i ms from now reads in %s: %s', (distance, tag, text) => {
  expect(formatLocaleRelativeDate(tag, now.getTime() + distance, { now })).toBe(text);
});

// The first pair is 34 hours apart and the second 38, so rounding hours to days would give 1 and
// 2, the reverse of what is expected.
test('“yesterday” is the day before, however many hours ago', () => {
  const relative = (at: string, clock: string) =>
    formatLocaleRelativeDate('en', new Date(`2026-12-${at}:00`), { now: new Date(`2026-12-26T${clock}:00`) });
  expect(relative('24T23:00', '09:00')).toBe('2 days ago');
  expect(relative('25T08:00', '22:00')).toBe('yesterday');
});

test('a missing or invalid date returns an empty string', () => {
  expect(formatLocaleDate('en', undefined)).toBe('');
  expect(formatLocaleDate('en', null)).toBe('');
  expect(formatLocaleRelativeDate('en', 'soon', { now })).toBe('');
  expect(formatLocaleRelativeDate('en', now, { now: Number.NaN })).toBe('');
});

test('each set of options has its own formatter', () => {
  expect(formatLocaleNumber('en', 0.5)).toBe('0.5');
  expect(formatLocaleNumber('en', 0.5, { style: 'percent' })).toBe('50%');
  expect(formatLocaleNumber('bn-BD', 1234)).toBe('১,২৩৪');
  expect(formatLocaleNumber('ne-NP-u-nu-latn', 1234)).toBe('1,234');
  expect(inOwnDigits('bn-BD', '72.1 KB')).toBe('৭২.১ KB');
  expect(formatLocaleDate('en', '2026-12-26T12:00:00Z', { dateStyle: 'medium', timeZone: 'UTC' })).toBe(
    'Dec 26, 2026',
  );
  // The passed `numeric` replaces the default "auto", which would give "yesterday".
  expect(formatLocaleRelativeDate('en', now.getTime() - DAY, { now, numeric: 'always' })).toBe('1 day ago');
});

test('without relative times on the platform, the date is shown instead', () => {
  // An unknown unit makes `format` throw, which the function turns into undefined.
  const notAUnit = 'fortnight' as Intl.RelativeTimeFormatUnit;
  expect(formatLocaleRelativeValue('en', 1, notAUnit)).toBeUndefined();

  const { RelativeTimeFormat } = Intl;
  // No earlier test uses "fr-FR" for relative times. A formatter already cached for it would still
  // work after this deletion.
  Reflect.deleteProperty(Intl, 'RelativeTimeFormat');
  const date = formatLocaleDate('fr-FR', now, { dateStyle: 'medium', timeStyle: 'short' });
  expect(formatLocaleRelativeDate('fr-FR', now, { now })).toBe(date);
  expect(date).toContain('2026');
  Object.assign(Intl, { RelativeTimeFormat });
});
