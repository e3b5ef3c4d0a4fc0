import { queryOptions } from '@tanstack/react-query';
import { notificationCall } from '@/notifications/data/notificationCall';
import { callApi } from '@/services/callApi';
import { makeOnce } from '@/services/makeOnce';
import { asAnyText, asRecord, isRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { newest } from '@/services/recentWrites';
import { apiPath, withRequestDeadline } from '@/services/requests';
import { signedInUserId } from '@/services/session/userChange';
import { CHOICE_FIELDS } from './preferenceChoices';
import { hasNotificationEdits, mergeEdits, type NotificationSettings } from './preferenceRules';

const TEXT_FIELDS = [
  ...CHOICE_FIELDS,
  'quiet_hours_start',
  'quiet_hours_end',
  'timezone',
] satisfies (keyof NotificationSettings)[];

function readSettings(response: unknown): NotificationSettings {
  const { settings } = asRecord(response);
  // Rejects a response without settings, as the next save would replace the user's settings with empty ones.
  if (!isRecord(settings)) throw new Error('The response has no settings');
  const { meeting_reminder_minutes: minutes, category_overrides: overrides } = settings;
  const texts = TEXT_FIELDS.map((field) => [
    field,
    settings[field] === null ? null : asAnyText(settings[field]),
  ]);
  return {
    ...settings,
    ...Object.fromEntries(texts),
    meeting_reminder_minutes: Array.isArray(minutes) ? minutes.filter(Number.isFinite) : [],
    category_overrides: asRecord(overrides),
  };
}

const settingsCall = { ...notificationCall, parse: readSettings };

const fetchNotificationSettings = (signal?: AbortSignal) =>
  callApi(apiPath`notifications/settings`, { ...settingsCall, signal });

export const notificationSettingsQuery = (userId?: string) =>
  queryOptions({
    queryKey: queryKeys.notifications.settings(userId),
    queryFn: ({ signal }) => fetchNotificationSettings(signal),
    enabled: userId !== undefined,
  });

/** The user can't leave the screen during a save, so its request is cancelled after this time. */
const SAVE_DEADLINE_MS = 30_000;

/**
 * `before`: the settings as the user saw them. The service accepts only the whole record, so this first loads what
 * other devices have changed.
 */
export const saveEdits = (edits: Partial<NotificationSettings>, before: NotificationSettings) =>
  withRequestDeadline((signal) => save(edits, before, signal), SAVE_DEADLINE_MS);

async function save(edits: Partial<NotificationSettings>, before: NotificationSettings, signal: AbortSignal) {
  const stored = await fetchNotificationSettings(signal);
  const current = newest(queryKeys.notifications.settings(signedInUserId() ?? undefined), stored);
  const body = mergeEdits(current, edits, before);
  return makeOnce(
    `notification settings ${JSON.stringify(body)}`,
    () =>
      callApi(apiPath`notifications/settings`, {
        ...settingsCall,
        method: 'PATCH',
        body,
        signal,
      }),
    async () => {
      // Without the signal, as the next save may call this again.
      const stored = await fetchNotificationSettings();
      return hasNotificationEdits(stored, body) ? undefined : stored;
    },
  );
}
