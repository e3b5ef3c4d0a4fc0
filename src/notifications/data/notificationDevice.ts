import { callApi } from '@/services/callApi';
import { secureStore } from '@/services/device/storage/secureStore';
import { randomUuid } from '@/services/device/system/randomUuid';
import { deletion, makeSure } from '@/services/makeOnce';
import { apiPath } from '@/services/requests';
import { singleFlight } from '@/services/singleFlight';
import { notificationCall } from './notificationCall';

const DEVICE_ID_KEY = 'marrowtide_notification_device_id';

type PushDeviceRegistration = {
  token: string;
  platform: string;
  deviceId: string;
  appVersion?: string;
  locale: string;
  timezone: string;
};

const readDeviceId = () => secureStore.getItem(DEVICE_ID_KEY).catch(() => null);

/**
 * Returns the id of this installation, which is the same for all its users. Two registrations may begin at once, such as
 * when the user allows notifications. Both must get the same new id.
 */
export const getNotificationDeviceId = singleFlight(async () => {
  const stored = await readDeviceId();
  if (stored) return stored;
  const id = randomUuid();
  await secureStore.setItem(DEVICE_ID_KEY, id);
  return id;
});

export const registerNotificationDevice = (body: PushDeviceRegistration) =>
  makeSure(() => callApi(apiPath`notifications/devices`, { ...notificationCall, body }));

/** Stops push notifications for this installation. Its id stays stored for the next sign-in. */
export async function unregisterStoredNotificationDevice(accessToken: string) {
  const deviceId = await readDeviceId();
  if (!deviceId) return;
  await deletion(() =>
    callApi(apiPath`notifications/devices`, {
      ...notificationCall,
      method: 'DELETE',
      body: { deviceId },
      accessToken,
    }),
  );
}
