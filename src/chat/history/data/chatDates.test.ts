/*
 * Stops the clock at 10:00 and checks where a chat changes its group and where a time changes its
 * format. Several cases lie exactly on such a boundary or just before it, and times in the future
 * or without a valid date are covered too.
 */
import { translate } from '@/i18n/translate';
import { formatChatAge, formatRowTime, groupChatsByDate, mergeAdjacentSections } from './chatDates';

// Times without a time zone are in the device's own.
beforeEach(() => jest.useFakeTimers({ now: new Date('2025-03-15T10:00') }));
afterEach(() => jest.useRealTimers());

/**
 * Locale formats may put a special no-break space before "AM". `\s` matches it, so the expected
 * texts can use ordinary spaces.
 */
const plain = (text: string) => text.replace(/\s/g, ' ');

test.each([
  ['2025-03-16T08:00', 'Today'],
  ['2025-03-15T00:00', 'Today'],
  ['2025-03-14T23:59:59.999', 'Yesterday'],
  ['2025-03-08T00:00', 'Previous 7 Days'],
  ['2025-03-07T23:59', 'Previous 30 Days'],
  ['2025-02-13T00:00', 'Previous 30 Days'],
  ['2025-02-12T23:59', 'Older'],
  ['', 'Older'],
])('a chat of "%s" belongs to %s', (updated_at, title) => {
  expect(groupChatsByDate([{ updated_at }])).toEqual([{ title, data: [{ updated_at }] }]);
});

test('only adjacent sections are merged, and the given ones aren’t mutated', () => {
  const sections = [...'AABA'].map((title, index) => ({ title, data: [index] }));
  expect(mergeAdjacentSections(sections).map(({ data }) => data)).toEqual([[0, 1], [2], [3]]);
  expect(sections[0]?.data).toEqual([0]);
});

// 04:01 is 359 minutes before 10:00, which is five whole hours, so the list says "5h". At 04:00
// the sixth hour is complete and the clock time takes over.
test.each([
  ['2025-03-16T08:00', 'now', 'Just now'],
  ['2025-03-15T09:59:30', 'now', 'Just now'],
  ['2025-03-15T09:01', '59m', '59m ago'],
  ['2025-03-15T09:00', '1h', '9:00 AM'],
  ['2025-03-15T04:01', '5h', '4:01 AM'],
  ['2025-03-15T04:00', '4:00 AM', '4:00 AM'],
  ['2025-03-14T23:00', '1d', 'Yesterday, 11:00 PM'],
  ['2025-03-09T00:00', '6d', 'Mar 9, 12:00 AM'],
  ['2025-03-08T23:00', 'Mar 8', 'Mar 8, 11:00 PM'],
  ['2024-03-05T09:05', '3/5/24', 'Mar 5, 9:05 AM'],
  ['soon', '', ''],
])('"%s" is "%s" in a list and "%s" in a folder', (timestamp, age, rowTime) => {
  expect(plain(formatChatAge(timestamp, 'en-US'))).toBe(age);
  const english = { intlLocale: 'en-US', t: translate.bind(null, 'en') };
  expect(plain(formatRowTime(timestamp, english))).toBe(rowTime);
});

// At 00:20, 23:30 is 50 minutes ago and still counts in minutes. 23:20 is exactly 60 minutes ago,
// so the calendar decides, and it was yesterday.
test('minutes count across midnight', () => {
  jest.setSystemTime(new Date('2025-03-15T00:20'));
  expect(['23:30', '23:20'].map((time) => formatChatAge(`2025-03-14T${time}`, 'en-US'))).toEqual([
    '50m',
    '1d',
  ]);
});
