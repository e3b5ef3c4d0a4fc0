import type { Push, PushData, PushTap } from './push.types';

declare global {
  /** No push reaches a browser. Journeys, and people in the console, play the system through this. */
  var pushTwin: {
    /** Says whether a banner would show. */
    arrive: (data: PushData) => boolean;
    tap: (key: string, data: PushData) => void;
    badge: number;
  };
}

const arrivalListeners = new Set<() => void>();
const tapListeners = new Set<(tap: PushTap) => void>();
let showsBanner: (data: PushData) => boolean = () => true;
let unheardTap: PushTap | null = null;

globalThis.pushTwin = {
  arrive(data) {
    for (const listener of arrivalListeners) listener();
    return showsBanner(data);
  },
  tap(key, data) {
    if (tapListeners.size === 0) unheardTap = { key, data };
    for (const listener of tapListeners) listener({ key, data });
  },
  badge: 0,
};

const addTo =
  <Listener>(listeners: Set<Listener>) =>
  (listener: Listener) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  };

/** What the user chooses here holds for their phones, so the browser has nothing to withhold. */
const notWithheld = async () => ({ status: 'granted' }) as const;

export const push: Push = {
  receiver: null,
  getPermission: notWithheld,
  requestPermission: notWithheld,
  setBannerRule(rule) {
    showsBanner = rule;
  },
  onArrival: addTo(arrivalListeners),
  onTap: addTo(tapListeners),
  takeLastTap() {
    const tap = unheardTap;
    unheardTap = null;
    return tap;
  },
  async setBadge(count) {
    pushTwin.badge = count;
    await navigator.setAppBadge?.(count);
  },
};
