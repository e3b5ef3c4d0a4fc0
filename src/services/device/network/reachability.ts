import { Platform } from 'react-native';
import { createStore } from '@/services/createStore';
import { settings } from '@/services/settings';
import { wait } from '@/services/timing';
import { isServiceReachable } from './isServiceReachable';
import type { Reachability, SubscribeReachability } from './reachability.types';

/** Short, so that one lost response doesn't make the app seem offline for long. */
const RETRY_MS = 3000;
const RECHECK_MS = 60_000;

/** Returns undefined in a build without the native module. The app then behaves as if it were always online. */
function findNetInfo(): typeof import('@react-native-community/netinfo') | undefined {
  try {
    return require('@react-native-community/netinfo');
  } catch {
    return undefined;
  }
}

const netInfo = findNetInfo();

// On iOS, the package finds out by a request whether the internet can be reached. Some networks block its default
// server, so this names our own, where any response counts.
netInfo?.configure({
  reachabilityUrl: settings.webOrigin,
  reachabilityTest: async () => true,
  reachabilityShortTimeout: RETRY_MS,
});

const reachability = createStore<Reachability | null>(null);
let serviceCheck: AbortController | undefined;

async function checkService(state: Reachability, { signal }: AbortController) {
  while (!signal.aborted) {
    const isInternetReachable = await isServiceReachable();
    if (signal.aborted) return;
    if (reachability.snapshot()?.isInternetReachable !== isInternetReachable)
      reachability.set({ ...state, isInternetReachable });
    await wait(isInternetReachable ? RECHECK_MS : RETRY_MS, signal).catch(() => {});
  }
}

/**
 * Android may report that a network has no internet when it has, for example behind a VPN. So this asks the service.
 * Until the check ends, `isInternetReachable` stays as it was.
 */
function storeReachability(state: Reachability) {
  serviceCheck?.abort();
  const mayBeWrong = Platform.OS === 'android' && state.isConnected && state.isInternetReachable === false;
  if (!mayBeWrong) return reachability.set(state);
  reachability.set({ ...state, isInternetReachable: reachability.snapshot()?.isInternetReachable ?? null });
  serviceCheck = new AbortController();
  void checkService(state, serviceCheck);
}

let isListening = false;

export const subscribeReachability: SubscribeReachability = (listener) => {
  try {
    if (!isListening) netInfo?.addEventListener(storeReachability);
    isListening = true;
  } catch {
    return () => {};
  }
  const notify = () => {
    const state = reachability.snapshot();
    if (state) listener(state);
  };
  notify();
  return reachability.subscribe(notify);
};
