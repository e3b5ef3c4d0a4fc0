/*
 * Vibrates the phone, and posts or dismisses notifications. Without permission, `post` ends
 * quietly before it creates a channel or schedules anything.
 */
import {
  AndroidImportance,
  dismissNotificationAsync,
  getPermissionsAsync,
  scheduleNotificationAsync,
  setNotificationChannelAsync,
} from 'expo-notifications';
import { Vibration } from 'react-native';
import type { Alarms } from './alarm.types';

export const alarms: Alarms = {
  vibrate: (pattern) => Vibration.vibrate(pattern),
  async post({ id, title, body, data, channel, pattern }) {
    if (!(await getPermissionsAsync()).granted) return;
    // Comes first, as the notification refers to the channel by its id. Android keeps the
    // vibration of an existing channel, so another pattern needs another channel id.
    await setNotificationChannelAsync(channel.id, {
      name: channel.name,
      importance: AndroidImportance.HIGH,
      sound: 'default',
      enableVibrate: true,
      vibrationPattern: pattern,
    });
    // `remove` later dismisses the notification by this same identifier.
    await scheduleNotificationAsync({
      identifier: id,
      content: { title, body, data },
      // Without a time, the notification appears immediately.
      trigger: { channelId: channel.id },
    });
  },
  remove: (id) => dismissNotificationAsync(id),
};
