import type { Alarms } from './alarm.types';

const shown = new Map<string, Notification>();
/** By alarm: its title, and that of the page before it. */
const titles = new Map<string, { alarm: string; page: string }>();

export const alarms: Alarms = {
  // In browsers, a pattern begins with the vibration and not with a wait.
  vibrate: (pattern) => void navigator.vibrate?.(pattern.slice(1)),
  async post({ id, title, body }) {
    // Few users allow notifications, but all see the names of their tabs.
    if (document.title !== titles.get(id)?.alarm) titles.set(id, { alarm: title, page: document.title });
    document.title = title;
    if (globalThis.Notification?.permission === 'granted')
      shown.set(id, new Notification(title, { body, tag: id }));
  },
  async remove(id) {
    shown.get(id)?.close();
    const { alarm, page = '' } = titles.get(id) ?? {};
    if (document.title === alarm) document.title = page;
  },
};
