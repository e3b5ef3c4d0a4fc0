import { settings } from '@/services/settings';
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

// iOS doesn't tell whether the internet can be reached. The package would ask a server that some networks block.
netInfo?.configure({
  reachabilityUrl: settings.webOrigin,
  reachabilityTest: async () => true,
  // Android knows by itself.
  useNativeReachability: true,
});

export const subscribeReachability: SubscribeReachability = (listener) => {
  try {
    return netInfo?.addEventListener(listener) ?? (() => {});
  } catch {
    return () => {};
  }
};
