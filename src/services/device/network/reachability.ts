import type { SubscribeReachability } from './reachability.types';

/** A build without the native module goes on as if always online; the package itself fails when it is loaded. */
function findNetInfo(): typeof import('@react-native-community/netinfo') | undefined {
  try {
    return require('@react-native-community/netinfo');
  } catch {
    return undefined;
  }
}

const netInfo = findNetInfo();

export const subscribeReachability: SubscribeReachability = (listener) => {
  try {
    return netInfo?.addEventListener(listener) ?? (() => {});
  } catch {
    return () => {};
  }
};
