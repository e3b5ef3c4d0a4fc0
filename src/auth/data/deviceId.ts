import { secureStore } from '@/services/device/storage/secureStore';
import { randomUuid } from '@/services/device/system/randomUuid';
import { withRequestDeadline } from '@/services/requests';

export const DEVICE_ID_HEADER = 'x-marrowtide-device-id';

const STORAGE_KEY = 'marrowtide_device_id';
const UUID = /^[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}$/;
/** Requests wait only this long for a slow secure store. */
const TIMEOUT_MS = 300;

let deviceId: Promise<string | null> | undefined;

/** Returns the id that this device keeps, or null if the secure store fails. The next call then tries again. */
export function getDeviceId(): Promise<string | null> {
  deviceId ??= loadOrCreate().catch(() => {
    deviceId = undefined;
    return null;
  });
  return deviceId;
}

async function loadOrCreate() {
  const stored = (await secureStore.getItem(STORAGE_KEY))?.trim().toLowerCase();
  if (stored && UUID.test(stored)) return stored;
  const id = randomUuid();
  await secureStore.setItem(STORAGE_KEY, id);
  return id;
}

/** Returns a request header with the device's id, or none if the id can't be read in time. */
export async function deviceIdHeaders(): Promise<Record<string, string>> {
  const id = await withRequestDeadline(getDeviceId, TIMEOUT_MS).catch(() => null);
  return id ? { [DEVICE_ID_HEADER]: id } : {};
}
