import { createEmitter } from '@/services/createEmitter';
import type { Push, PushData, PushTap } from './push.types';

declare global {
  /** Push notifications don't reach browsers. End-to-end tests and developers use this to simulate them. */
  var pushTwin: {
    /** Returns whether a banner would be shown. */
    arrive: (data: PushData) => boolean;
    tap: (key: string, data: PushData) => void;
    badge: number;
  };
}

const arrivals = createEmitter();
const taps = createEmitter<[PushTap]>();
let showsBanner: (data: PushData) => boolean = () => true;
let unhandledTap: PushTap | null = null;

globalThis.pushTwin = {
  arrive(data) {
    arrivals.emit();
    return showsBanner(data);
  },
  tap(key, data) {
    if (!taps.hasListeners()) unhandledTap = { key, data };
    taps.emit({ key, data });
  },
  badge: 0,
};

/** The app's notification settings apply to the user's phones, so the browser needs no permission. */
const alwaysGranted = async () => ({ status: 'granted' }) as const;

export const push: Push = {
  receiver: null,
  getPermission: alwaysGranted,
  requestPermission: alwaysGranted,
  setBannerRule(rule) {
    showsBanner = rule;
  },
  onArrival: arrivals.on,
  onTap: taps.on,
  takeLastTap() {
    const tap = unhandledTap;
    unhandledTap = null;
    return tap;
  },
  async setBadge(count) {
    pushTwin.badge = count;
    await navigator.setAppBadge?.(count);
  },
  clear: () => push.setBadge(0),
};
