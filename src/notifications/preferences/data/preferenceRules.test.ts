/*
 * Checks the rules that decide whether there's anything to save, how channels are unmuted and how
 * quiet times are read. Several cases work on one shared record, which must stay unchanged between
 * them.
 */
import {
  formatQuietTime,
  hasNotificationEdits,
  type NotificationSettings,
  parseQuietTime,
  quietHoursPickerAction,
  setChannelMuted,
} from './preferenceRules';

const stored: NotificationSettings = {
  push_enabled: true,
  meeting_reminder_minutes: [10, 30],
  category_overrides: { social: { push: false, email: false }, account: { push: false } },
};

// Reordered keys or reminders aren't an edit, but a new field or an emptied list is.
test.each<[Partial<NotificationSettings>, boolean]>([
  [{ push_enabled: true }, false],
  [{ meeting_reminder_minutes: [30, 10] }, false],
  [{ category_overrides: { account: { push: false }, social: { email: false, push: false } } }, false],
  [{ meeting_reminder_minutes: [] }, true],
  [{ timezone: 'UTC' }, true],
])('%j is an edit: %s', (edits, isEdit) => expect(hasNotificationEdits(stored, edits)).toBe(isEdit));

// `social` keeps its email entry, while `account` loses its only channel and so disappears.
test('unmuting removes the whole entry, and doesn’t change the stored record', () => {
  const before = JSON.stringify(stored);
  const fewer = setChannelMuted(stored.category_overrides, 'social', 'push', false);
  expect(setChannelMuted(fewer, 'account', 'push', false)).toStrictEqual({ social: { email: false } });
  expect(JSON.stringify(stored)).toBe(before);
});

// Only two-digit hours from 00 to 23 with two-digit minutes pass. Anything else falls back, even a
// time with seconds.
test.each([
  ['23:59', '23:59'],
  ['09:05', '09:05'],
  ['7:30', '22:00'],
  ['24:00', '22:00'],
  ['21:00:00', '22:00'],
  [undefined, '22:00'],
])('for the stored time %s, the picker opens at %s', (value, shown) =>
  expect(formatQuietTime(parseQuietTime(value, '22:00'))).toBe(shown),
);

test('an incomplete time changes nothing', () => {
  expect(quietHoursPickerAction('set', new Date(Number.NaN))).toBe('ignore');
});
