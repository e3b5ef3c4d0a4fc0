import { buildInfo } from '@/services/device/system/buildInfo';
import { push } from '@/services/device/system/push';
import { settings } from '@/services/settings';
import type { Category } from './notification';
import { getNotificationDeviceId, registerNotificationDevice } from './notificationDevice';

const CHANNEL_NAMES: Record<Category, string> = {
  contexts: 'Contexts',
  meetings: 'Meetings',
  automations: 'Automations',
  account: 'Account & security',
  social: 'Social',
  system: 'Marrowtide',
};

/** Registers this device for push notifications. Returns false while the user doesn't allow them. */
export async function registerForPush({ mayAsk }: { mayAsk: boolean }) {
  const { receiver } = push;
  // Browsers and emulators can't receive push notifications, so there is nothing to try again.
  if (!receiver) return true;
  await receiver.createChannels(CHANNEL_NAMES);

  let { status, canAskAgain } = await push.getPermission();
  // Android reports "denied" even if it has never asked the user.
  if (status !== 'granted' && canAskAgain !== false && mayAsk) ({ status } = await push.requestPermission());
  if (status !== 'granted') return false;

  const projectId = settings.pushProjectId || buildInfo.projectId;
  if (!projectId) throw new Error('The push project id is missing');
  const [token, deviceId] = await Promise.all([receiver.getToken(projectId), getNotificationDeviceId()]);
  const { locale, timeZone } = Intl.DateTimeFormat().resolvedOptions();
  await registerNotificationDevice({
    token,
    platform: receiver.platform,
    deviceId,
    appVersion: buildInfo.version,
    locale,
    timezone: timeZone,
  });
  return true;
}

/** Also asks for the permission. */
export const syncPushRegistration = () => registerForPush({ mayAsk: true });
