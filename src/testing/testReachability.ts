/*
 * Keeps one connection state for the whole module and passes it to subscribers, at once when they
 * subscribe and again at each change.
 */
import type { Reachability, SubscribeReachability } from '@/services/device/network/reachability.types';

// For tests: replaces `services/device/network/reachability`.

let reachability: Reachability = { isConnected: true, isInternetReachable: true, type: 'wifi' };
const listeners = new Set<(reachability: Reachability) => void>();

export const subscribeReachability: SubscribeReachability = (listener) => {
  listeners.add(listener);
  listener(reachability);
  return () => listeners.delete(listener);
};

export function setOnline(isConnected: boolean) {
  reachability = { ...reachability, isConnected };
  // The copy keeps a listener added meanwhile from being called twice.
  for (const listener of [...listeners]) listener(reachability);
}
