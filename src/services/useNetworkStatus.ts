import { replaceEqualDeep } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { subscribeReachability } from './device/network/reachability';
import type { Reachability } from './device/network/reachability.types';

export type NetworkStatus = Reachability & { isConnected: boolean };

/** What isn't known counts as good. */
export const isOnline = ({ isConnected, isInternetReachable }: Reachability) =>
  isConnected !== false && isInternetReachable !== false;

/** A shorter drop, as in a lift or between two networks, isn't worth a word. */
const OFFLINE_AFTER_MS = 4000;

const assumedStatus: NetworkStatus = { isConnected: true, isInternetReachable: null, type: null };

export function useNetworkStatus(): NetworkStatus {
  const [status, setStatus] = useState(assumedStatus);
  useEffect(() => watchNetworkStatus(setStatus), []);
  return status;
}

/** Outside React: calls `onChange` with every new status, until the returned function is called. */
export function watchNetworkStatus(onChange: (status: NetworkStatus) => void): () => void {
  let status = assumedStatus;
  let offlineTimer: ReturnType<typeof setTimeout> | undefined;

  const update = (change: Partial<NetworkStatus>) => {
    const next = replaceEqualDeep(status, { ...status, ...change });
    if (next === status) return;
    status = next;
    onChange(status);
  };

  const unsubscribe = subscribeReachability((reachability) => {
    const { isInternetReachable, type } = reachability;
    if (isOnline(reachability)) {
      clearTimeout(offlineTimer);
      offlineTimer = undefined;
      update({ isConnected: true, isInternetReachable, type });
    } else {
      update({
        isInternetReachable: isInternetReachable ?? status.isInternetReachable,
        type: type ?? status.type,
      });
      offlineTimer ??= setTimeout(() => update({ isConnected: false }), OFFLINE_AFTER_MS);
    }
  });

  return () => {
    clearTimeout(offlineTimer);
    unsubscribe();
  };
}

/** Calls `listener` whenever the connection is back, also after a drop that isn't worth a word. */
export function onBackOnline(listener: () => void): () => void {
  let wasOnline = true;
  return subscribeReachability((status) => {
    const isBack = isOnline(status) && !wasOnline;
    wasOnline = isOnline(status);
    if (isBack) listener();
  });
}

/** Waits for the connection while the device is known to have none, or until `signal`. Tells whether it had to. */
export function untilOnline(signal: AbortSignal): Promise<boolean> {
  return new Promise((resolve) => {
    const waiting = new AbortController();
    let isOffline = false;
    const unsubscribe = subscribeReachability((status) => {
      isOffline = !isOnline(status);
      if (!isOffline) waiting.abort();
    });
    const end = (hadToWait: boolean) => {
      unsubscribe();
      resolve(hadToWait);
    };
    if (!isOffline || signal.aborted) return end(false);
    for (const ending of [waiting.signal, signal]) ending.addEventListener('abort', () => end(true));
  });
}
