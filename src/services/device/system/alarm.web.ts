import type { Alarms } from './alarm.types';

const shown = new Map<string, Notification>();

export const alarms: Alarms = {
  // In browsers, a pattern begins with the vibration and not with a wait.
  vibrate: (pattern) => void navigator.vibrate?.(pattern.slice(1)),
  async post({ id, title, body }) {
    if (globalThis.Notification?.permission === 'granted')
      shown.set(id, new Notification(title, { body, tag: id }));
  },
  remove: async (id) => shown.get(id)?.close(),
};
