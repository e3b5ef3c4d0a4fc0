// Simulates the routes for notification settings, and for the devices that receive push notifications. None are really
// sent.

import type { FastifyRequest } from 'fastify';
import { type Fields, readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { notifications } from '../../records/notifications';

/**
 * Builds a check that compares strictly, so the text "true" is not accepted as a flag.
 */
const oneOf =
  (...choices: unknown[]) =>
  (value: unknown) =>
    choices.includes(value);
const isFlag = oneOf(true, false);
/**
 * Times may be left out or null. "07:30" and "23:59" pass, while "7:30" and "24:00" don't.
 */
const isTime = (value: unknown) => value == null || /^([01]\d|2[0-3]):[0-5]\d$/.test(readText(value));

/**
 * The check for each setting. A flag or a choice that is missing fails, because undefined is not
 * among the accepted values, whereas the two times may be missing.
 */
const RULES: Record<string, (value: unknown) => boolean> = {
  push_enabled: isFlag,
  email_mode: oneOf('off', 'important', 'digest', 'all'),
  quiet_hours_enabled: isFlag,
  quiet_hours_start: isTime,
  quiet_hours_end: isTime,
  // An empty list passes.
  meeting_reminder_minutes: (value) => Array.isArray(value) && value.every(Number.isInteger),
  meeting_summary_push: isFlag,
  context_digest: oneOf('off', 'daily', 'weekly'),
  automation_completion: oneOf('off', 'in_app', 'push', 'email'),
  social_delivery: oneOf('off', 'in_app', 'digest'),
};

/**
 * Names the first field that is missing or empty in the error, in the order of the arguments.
 */
function requireTexts(body: Fields, ...names: string[]) {
  const missing = names.find((name) => !readText(body[name]));
  if (missing) throw new ServiceError(400, 'INVALID_FIELD', `${missing} is missing`);
}

/**
 * Keeps two kinds of rows: one set of settings for each user, and one registration for each
 * device. The test route at the end shows both, so that a test can see what the app has saved.
 */
const delivery: Area = (app, service) => {
  const { settingsTable, settingsOf } = notifications(service);
  const devices = service.tables.add({
    name: 'push_devices',
    owner: 'user_id',
    // The row keeps the whole registration as it was sent. The two ids are stored beside it for
    // searching.
    newRow: () => ({ id: '', user_id: '', registration: {} as Fields }),
  });
  const userIdOf = async (request: FastifyRequest) =>
    (await service.senders.requireSession(request)).account.id;

  app.get('/api/notifications/settings', async (request) => ({
    settings: settingsOf(await userIdOf(request)),
  }));

  // Replaces all settings, so the request must contain each of them.
  app.patch('/api/notifications/settings', async (request) => {
    const userId = await userIdOf(request);
    const settings = readFields(request.body);
    // Finds the first setting that breaks its rule. If all pass, the empty array leaves `refused`
    // undefined.
    const [refused] = Object.entries(RULES).find(([name, isValid]) => !isValid(settings[name])) ?? [];
    if (refused) throw new ServiceError(400, 'INVALID_FIELD', `${refused} is not valid`);
    // The row's id is the user's id, so the old row has to go before the new one is added.
    // Validation comes first, so a refused request keeps the old settings.
    settingsTable.remove(({ id }) => id === userId);
    return { settings: settingsTable.insert({ id: userId, settings }).settings };
  });

  app.post('/api/notifications/devices', async (request) => {
    const user_id = await userIdOf(request);
    const registration = readFields(request.body);
    // Checked before the removal below, so an incomplete request doesn't cost the device its
    // present registration.
    requireTexts(registration, 'deviceId', 'token', 'platform');
    // A device belongs to the last user who signed in on it.
    devices.remove(({ id }) => id === registration.deviceId);
    devices.insert({ id: readText(registration.deviceId), user_id, registration });
    return { success: true };
  });

  app.delete('/api/notifications/devices', async (request) => {
    const userId = await userIdOf(request);
    // Both the user and the device must match. Once a device has passed to another user, the
    // previous one can't remove it. The answer is the same if nothing matched.
    devices.remove(({ id, user_id }) => user_id === userId && id === readFields(request.body).deviceId);
    return { success: true };
  });

  // Live Activities show the progress of a task on an iPhone's lock screen.
  app.post('/api/live-activity/register', async (request) => {
    // Called only to require a session; the id isn't needed, as the registration is checked but
    // not stored.
    await userIdOf(request);
    requireTexts(readFields(request.body), 'kind', 'runRef', 'activityId', 'token');
    return { success: true };
  });

  service.docs.describeTestRoute(
    'GET /local/delivery?for=',
    'the notification settings and push devices of the user with this id',
  );
  // Takes the user from the query, so a test can look without signing in as that user.
  app.get<{ Querystring: { for: string } }>('/local/delivery', async ({ query }) => ({
    settings: settingsOf(query.for),
    devices: devices.rows(({ user_id }) => user_id === query.for).map(({ registration }) => registration),
  }));
};

export default delivery;
