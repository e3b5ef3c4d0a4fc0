/*
 * Pins down how much of the date the short form shows, with a fixed current time passed in so that
 * results don't depend on the day of the run.
 */
import { formatMessageTimestamp } from './messageTimestamp';

/**
 * Months count from zero, so 11 is December.
 */
const now = new Date(2026, 11, 26, 0, 1);
const short = (...time: [number, number, number, number, number]) =>
  formatMessageTimestamp(new Date(...time).getTime(), 'en', now)?.short;

test('a time contains as much of its date as distinguishes it from today', () => {
  expect(short(2026, 11, 26, 0, 0)).toBe('12:00 AM');
  // Two minutes ago, but yesterday.
  expect(short(2026, 11, 25, 23, 59)).toBe('Dec 25, 11:59 PM');
  expect(short(2025, 11, 26, 0, 0)).toBe('Dec 26, 2025, 12:00 AM');
  // The zone's name depends on the machine, hence `\S+`.
  expect(formatMessageTimestamp(now, 'en', now)?.full).toMatch(/^Saturday, December 26, 2026.*12:01 AM \S+$/);
});

test.each([null, undefined, 'noon'])('%s isn’t a valid time', (value) => {
  expect(formatMessageTimestamp(value, 'en')).toBeNull();
});
