import { queryOptions } from '@tanstack/react-query';
import { notificationCall } from '@/notifications/data/notificationCall';
import { callApi } from '@/services/callApi';
import { makeOnce } from '@/services/makeOnce';
import { asAnyText, asRecord, isRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { newest } from '@/services/recentWrites';
import { apiPath } from '@/services/requests';
import { signedInUserId } from '@/services/session/userChange';
import { CHOICE_FIELDS } from './preferenceChoices';
import { hasNotificationEdits, layEditsOver, type NotificationSettings } from './preferenceRules';

const TEXTS = [
  ...CHOICE_FIELDS,
  'quiet_hours_start',
  'quiet_hours_end',
  'timezone',
] satisfies (keyof NotificationSettings)[];

function readSettings(answer: unknown): NotificationSettings {
  const { settings } = asRecord(answer);
  // Read as an empty record, it would wipe the real one at the next save.
  if (!isRecord(settings)) throw new Error('The answer holds no settings');
  const { meeting_reminder_minutes: minutes, category_overrides: overrides } = settings;
  const texts = TEXTS.map((field) => [field, settings[field] === null ? null : asAnyText(settings[field])]);
  return {
    ...settings,
    ...Object.fromEntries(texts),
    meeting_reminder_minutes: Array.isArray(minutes) ? minutes.filter(Number.isFinite) : [],
    category_overrides: asRecord(overrides),
  };
}

const call = { ...notificationCall, parse: readSettings };

const fetchNotificationSettings = () => callApi(apiPath`notifications/settings`, { ...call });

export const notificationSettingsQuery = (userId?: string) =>
  queryOptions({
    queryKey: queryKeys.notifications.settings(userId),
    queryFn: fetchNotificationSettings,
    enabled: userId !== undefined,
  });

/** The screen can't be left during a save, so the save has to end. */
const SAVE_DEADLINE_MS = 30_000;

/** The service takes only the whole record: it is read again first, since it may have changed elsewhere. */
export async function saveEdits(edits: Partial<NotificationSettings>, before: NotificationSettings) {
  const stored = await fetchNotificationSettings();
  const now = newest(queryKeys.notifications.settings(signedInUserId() ?? undefined), stored);
  const body = layEditsOver(now, edits, before);
  return makeOnce(
    `notification settings ${JSON.stringify(body)}`,
    () =>
      callApi(apiPath`notifications/settings`, {
        ...call,
        method: 'PATCH',
        body,
        deadlineMs: SAVE_DEADLINE_MS,
      }),
    async () => {
      const stored = await fetchNotificationSettings();
      return hasNotificationEdits(stored, body) ? undefined : stored;
    },
  );
}
