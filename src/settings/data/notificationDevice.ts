import { secureStore } from '@/services/device/storage/secureStore';
import { asRecord, asText } from '@/services/parse';
import { apiPath, buildAppApiUrl, fetchWithUiLocale } from '@/services/requests';

const DEVICE_ID_KEY = 'marrowtide_notification_device_id';

/** Ends push notifications for this installation. The id is kept, to be registered again at the next sign-in. */
export async function unregisterStoredNotificationDevice(accessToken: string) {
  const deviceId = await secureStore.getItem(DEVICE_ID_KEY).catch(() => null);
  if (!deviceId) return;

  const response = await fetchWithUiLocale(buildAppApiUrl(apiPath`notifications/devices`), {
    method: 'DELETE',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${accessToken}` },
    body: JSON.stringify({ deviceId }),
  });
  if (response.ok) return;
  const { error } = asRecord(await response.json().catch(() => undefined));
  throw new Error(asText(error) ?? `Request failed (${response.status})`);
}
