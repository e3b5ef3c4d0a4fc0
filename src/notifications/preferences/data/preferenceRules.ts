/*
 * Defines the shape of the notification settings and the rules on them: comparing, merging,
 * muting, quiet times and push permission. Changes travel as partial records:
 * `hasNotificationEdits` tells whether they differ from the stored settings, and `mergeEdits` puts
 * them on top of the latest ones at save time. Functions that change reminders or overrides return
 * new objects, so the record they were given can still serve for comparison.
 */
import { CATEGORIES, type Category } from '@/notifications/data/notification';
import type { PushPermission } from '@/services/device/system/push.types';
import { isRecord } from '@/services/parse';
import type { ChoiceField } from './preferenceChoices';

export const OVERRIDE_CATEGORIES = CATEGORIES;
export const OVERRIDE_CHANNELS = ['in_app', 'push', 'email'] as const;
export type Channel = (typeof OVERRIDE_CHANNELS)[number];

/** Only `false` mutes a channel, as in `{ meetings: { push: false } }`. */
export type CategoryOverrides = Partial<Record<Category, Partial<Record<Channel, boolean>>>>;

/** Saved as a whole, including other clients' fields, which aren't listed here. */
export type NotificationSettings = Partial<Record<ChoiceField, string>> & {
  push_enabled?: boolean;
  quiet_hours_enabled?: boolean;
  /** A time such as "22:00", in `timezone`. */
  quiet_hours_start?: string | null;
  quiet_hours_end?: string | null;
  timezone?: string | null;
  meeting_reminder_minutes: number[];
  meeting_summary_push?: boolean;
  category_overrides: CategoryOverrides;
};

/**
 * The keys also define `QuietTimeField`. The values must have two-digit hours and minutes, as
 * `parseQuietTime` doesn't check its fallback.
 */
export const DEFAULT_QUIET_TIMES = { quiet_hours_start: '22:00', quiet_hours_end: '08:00' };
export type QuietTimeField = keyof typeof DEFAULT_QUIET_TIMES;

export const quietTime = (settings: NotificationSettings, field: QuietTimeField) =>
  settings[field] ?? DEFAULT_QUIET_TIMES[field];

/**
 * Sorts a copy, as `sort` would reorder the caller's list.
 */
const ascending = (numbers?: number[]) => [...(numbers ?? [])].sort((a, b) => a - b);

/** Ignores the order of keys. */
const toStableText = (value: unknown) =>
  JSON.stringify(value, (_key, part) =>
    isRecord(part) ? Object.fromEntries(Object.entries(part).sort(([a], [b]) => a.localeCompare(b))) : part,
  );

/**
 * Compares the record with and without the edits, so setting a field to its stored value doesn't
 * count. Reminders are sorted first: [30, 10] equals [10, 30].
 */
export function hasNotificationEdits(stored: NotificationSettings, edits: Partial<NotificationSettings>) {
  const comparable = (settings: Partial<NotificationSettings>) =>
    toStableText({ ...settings, meeting_reminder_minutes: ascending(settings.meeting_reminder_minutes) });
  return comparable({ ...stored, ...edits }) !== comparable(stored);
}

/**
 * Applies `edits` to the `current` settings. `before` is what the user saw. What another device has muted since then
 * stays, except in categories that the user has changed.
 */
export function mergeEdits(
  current: NotificationSettings,
  edits: Partial<NotificationSettings>,
  before: NotificationSettings,
): NotificationSettings {
  const editedOverrides = edits.category_overrides;
  if (!editedOverrides) return { ...current, ...edits };
  const category_overrides = { ...current.category_overrides };
  // Example: the user mutes push for meetings while another device mutes email for social.
  // `social` is the same in the edits and in `before`, so its current entry stays; `meetings`
  // differs and is taken from the edits. A category that the user has fully unmuted becomes
  // undefined, which `JSON.stringify` leaves out.
  for (const category of CATEGORIES) {
    if (toStableText(editedOverrides[category]) !== toStableText(before.category_overrides[category]))
      category_overrides[category] = editedOverrides[category];
  }
  return { ...current, ...edits, category_overrides };
}

export const toggleReminder = (minutes: number[], toggled: number) =>
  minutes.includes(toggled) ? minutes.filter((other) => other !== toggled) : ascending([...minutes, toggled]);

export function setChannelMuted(
  overrides: CategoryOverrides,
  category: Category,
  channel: Channel,
  muted: boolean,
) {
  const channels = { ...overrides[category] };
  if (muted) channels[channel] = false;
  else delete channels[channel];

  const next: CategoryOverrides = { ...overrides, [category]: channels };
  // Without this, muting and then unmuting would leave an empty `{}` behind, and
  // `hasNotificationEdits` would report a change.
  if (Object.keys(channels).length === 0) delete next[category];
  return next;
}

/** Returns today's date with this time, for a time picker. */
export function parseQuietTime(value: string | null | undefined, fallback: string) {
  const time = value && /^([01]\d|2[0-3]):[0-5]\d$/.test(value) ? value : fallback;
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  const date = new Date();
  date.setHours(hours, minutes, 0, 0);
  return date;
}

export const formatQuietTime = (date: Date) =>
  [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0')).join(':');

/**
 * An invalid date is ignored, since formatting it would give "NaN:NaN".
 */
export function quietHoursPickerAction(eventType: string, date?: Date) {
  if (eventType === 'dismissed') return 'close';
  return eventType === 'set' && date && !Number.isNaN(date.getTime()) ? 'set' : 'ignore';
}

export const isPushDeliverable = ({ status }: PushPermission) => status === 'granted';

/**
 * An unset `canAskAgain` doesn't count as blocked.
 */
export const isPushBlockedByOs = (permission: PushPermission) =>
  !isPushDeliverable(permission) && permission.canAskAgain === false;

export const effectivePushEnabled = (isWanted: boolean | undefined, isAllowed: boolean) =>
  isWanted === true && isAllowed;

export type PermissionError = 'denied' | 'failed' | null;

/**
 * An error of `denied` shows whatever the stored setting is, but a block by the system only
 * matters while the user wants push.
 */
export const shouldShowPushDeniedNotice = (error: PermissionError, isBlocked: boolean, isWanted?: boolean) =>
  error === 'denied' || (isBlocked && isWanted === true);
