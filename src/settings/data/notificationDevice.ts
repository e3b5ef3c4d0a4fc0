import { callApi } from '@/services/callApi';
import { secureStore } from '@/services/device/storage/secureStore';
import { apiPath } from '@/services/requests';

const DEVICE_ID_KEY = 'marrowtide_notification_device_id';

/** Ends push notifications for this installation. The id is kept, to be registered again at the next sign-in. */
export async function unregisterStoredNotificationDevice(accessToken: string) {
  const deviceId = await secureStore.getItem(DEVICE_ID_KEY).catch(() => null);
  if (!deviceId) return;

  await callApi(apiPath`notifications/devices`, {
    method: 'DELETE',
    body: { deviceId },
    accessToken,
    fallbackMessage: (status) => `Request failed (${status})`,
  });
}
