/*
 * Reports the browser's online state to the listener at once, then at each change. `report` is one
 * shared function, so that `removeEventListener` finds it.
 */
import type { SubscribeReachability } from './reachability.types';

export const subscribeReachability: SubscribeReachability = (listener) => {
  const report = () => listener({ isConnected: navigator.onLine, isInternetReachable: null, type: null });
  window.addEventListener('online', report);
  window.addEventListener('offline', report);
  report();
  return () => {
    window.removeEventListener('online', report);
    window.removeEventListener('offline', report);
  };
};
