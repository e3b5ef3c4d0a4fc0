import type { Alarms } from './alarm.types';

const shown = new Map<string, Notification>();

export const alarms: Alarms = {
  // A browser's pattern begins with a buzz.
  vibrate: (pattern) => void navigator.vibrate?.(pattern.slice(1)),
  async post({ id, title, body }) {
    if (globalThis.Notification?.permission === 'granted')
      shown.set(id, new Notification(title, { body, tag: id }));
  },
  remove: async (id) => shown.get(id)?.close(),
};
