import { Platform } from 'react-native';
import { createStore } from '@/services/createStore';
import { settings } from '@/services/settings';
import { wait } from '@/services/timing';
import type { Reachability, SubscribeReachability } from './reachability.types';
import { serviceAnswers } from './serviceAnswers';

/** Soon enough for one lost answer to pass for a short drop. */
const RETRY_MS = 3000;
const RECHECK_MS = 60_000;

/** A build without the native module goes on as if always online; the package itself fails when it is loaded. */
function findNetInfo(): typeof import('@react-native-community/netinfo') | undefined {
  try {
    return require('@react-native-community/netinfo');
  } catch {
    return undefined;
  }
}

const netInfo = findNetInfo();

// iOS doesn't tell whether the internet can be reached. The package would ask a server that some networks block.
netInfo?.configure({
  reachabilityUrl: settings.webOrigin,
  reachabilityTest: async () => true,
  reachabilityShortTimeout: RETRY_MS,
});

const reachability = createStore<Reachability | null>(null);
let asking: AbortController | undefined;

async function askService(state: Reachability, { signal }: AbortController) {
  while (!signal.aborted) {
    const isInternetReachable = await serviceAnswers();
    if (signal.aborted) return;
    if (reachability.snapshot()?.isInternetReachable !== isInternetReachable)
      reachability.set({ ...state, isInternetReachable });
    await wait(isInternetReachable ? RECHECK_MS : RETRY_MS, signal).catch(() => {});
  }
}

/**
 * Android takes the word of a server that some networks block, and trusts no VPN whose speed it doesn't know. Where it
 * sees a network without internet, the service is asked; what was known before holds until it has answered.
 */
function hear(state: Reachability) {
  asking?.abort();
  const isDoubtful = Platform.OS === 'android' && state.isConnected && state.isInternetReachable === false;
  if (!isDoubtful) return reachability.set(state);
  reachability.set({ ...state, isInternetReachable: reachability.snapshot()?.isInternetReachable ?? null });
  asking = new AbortController();
  void askService(state, asking);
}

let isHearing = false;

export const subscribeReachability: SubscribeReachability = (listener) => {
  try {
    if (!isHearing) netInfo?.addEventListener(hear);
    isHearing = true;
  } catch {
    return () => {};
  }
  const tell = () => {
    const state = reachability.snapshot();
    if (state) listener(state);
  };
  tell();
  return reachability.subscribe(tell);
};
