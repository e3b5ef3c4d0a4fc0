import { isDevice } from 'expo-device';
import {
  AndroidImportance,
  addNotificationReceivedListener,
  addNotificationResponseReceivedListener,
  clearLastNotificationResponse,
  dismissAllNotificationsAsync,
  getExpoPushTokenAsync,
  getLastNotificationResponse,
  getPermissionsAsync,
  type Notification,
  type NotificationResponse,
  requestPermissionsAsync,
  setBadgeCountAsync,
  setNotificationChannelAsync,
  setNotificationHandler,
} from 'expo-notifications';
import { Platform } from 'react-native';
import { delayModalsDuring } from '../screen/systemWindows';
import { onForegroundChange } from './foreground';
import type { Push, PushReceiver, PushTap } from './push.types';

const dataOf = ({ request }: Notification) => request.content.data ?? {};

const toTap = ({ notification, actionIdentifier }: NotificationResponse): PushTap => ({
  // The date is needed, because a later notification may have the same identifier.
  key: `${notification.request.identifier}:${notification.date}:${actionIdentifier}`,
  data: dataOf(notification),
});

const receiver: PushReceiver = {
  platform: Platform.OS,
  async createChannels(names) {
    if (Platform.OS !== 'android') return;
    // Without `sound`, a channel plays the system's default sound. A name there would refer to one of the app's files.
    const urgent = { importance: AndroidImportance.HIGH, enableVibrate: true };
    await Promise.all(
      Object.entries(names).map(([id, name]) => setNotificationChannelAsync(id, { name, ...urgent })),
    );
  },
  getToken: async (projectId) => (await getExpoPushTokenAsync({ projectId })).data,
};

/**
 * Whether the badge may be set to 0. On Android this removes all notifications, even one that has just arrived. So it
 * only happens when the count falls to 0, and once after each return to the app.
 */
let mayClearBadge = true;
onForegroundChange((isActive) => {
  if (isActive) mayClearBadge = true;
});

export const push: Push = {
  receiver: isDevice ? receiver : null,
  getPermission: () => getPermissionsAsync(),
  requestPermission: () => delayModalsDuring(requestPermissionsAsync()),
  setBannerRule: (showsBanner) =>
    setNotificationHandler({
      handleNotification: async (notification) => ({
        shouldShowBanner: showsBanner(dataOf(notification)),
        shouldShowList: true,
        shouldPlaySound: false,
        shouldSetBadge: true,
      }),
    }),
  onArrival(listener) {
    const subscription = addNotificationReceivedListener(({ request: { trigger } }) => {
      // The app's own notifications arrive here as well.
      if (trigger && 'type' in trigger && trigger.type === 'push') listener();
    });
    return () => subscription.remove();
  },
  onTap(listener) {
    const subscription = addNotificationResponseReceivedListener((response) => {
      // Otherwise, the system would report the same tap again, even after a restart of the JavaScript.
      clearLastNotificationResponse();
      listener(toTap(response));
    });
    return () => subscription.remove();
  },
  takeLastTap() {
    const response = getLastNotificationResponse();
    if (!response) return null;
    clearLastNotificationResponse();
    return toTap(response);
  },
  async setBadge(count) {
    if (count === 0 && Platform.OS === 'android' && !mayClearBadge) return;
    mayClearBadge = count > 0;
    await setBadgeCountAsync(count);
  },
  clear: async () => void (await Promise.all([dismissAllNotificationsAsync(), setBadgeCountAsync(0)])),
};
