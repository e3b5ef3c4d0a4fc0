import { replaceEqualDeep } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { subscribeReachability } from './device/network/reachability';
import type { Reachability } from './device/network/reachability.types';

export type NetworkStatus = Reachability & { isConnected: boolean };

/** Counts an unknown value as online. */
export const isOnline = ({ isConnected, isInternetReachable }: Reachability) =>
  isConnected !== false && isInternetReachable !== false;

/** During a shorter interruption, as in a lift or between two networks, `isConnected` stays true. */
const OFFLINE_AFTER_MS = 4000;

const assumedStatus: NetworkStatus = { isConnected: true, isInternetReachable: null, type: null };

export function useNetworkStatus(): NetworkStatus {
  const [status, setStatus] = useState(assumedStatus);
  useEffect(() => watchNetworkStatus(setStatus), []);
  return status;
}

/** `useNetworkStatus` outside React: calls `onChange` with every new status. */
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

/** Returns a listener for the network status, which calls `listener` whenever the connection is back. */
export function detectReconnect(listener: () => void) {
  let wasOnline = true;
  return (status: Reachability) => {
    const isBack = isOnline(status) && !wasOnline;
    wasOnline = isOnline(status);
    if (isBack) listener();
  };
}

/** Also notices short interruptions, during which `useNetworkStatus` keeps `isConnected` true. */
export const onBackOnline = (listener: () => void) => subscribeReachability(detectReconnect(listener));

/** Waits while the device is known to be offline, or until `signal` is aborted. */
export async function untilOnline(signal: AbortSignal): Promise<void> {
  let stop = () => {};
  await new Promise<void>((resolve) => {
    let isOffline = false;
    stop = subscribeReachability((status) => {
      isOffline = !isOnline(status);
      if (!isOffline) resolve();
    });
    if (!isOffline || signal.aborted) resolve();
    else signal.addEventListener('abort', () => resolve());
  });
  stop();
}
