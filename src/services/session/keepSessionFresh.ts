import type { Store } from '../createStore';
import { isInForeground, onForegroundChange } from '../device/foreground';
import { watchNetworkStatus } from '../useNetworkStatus';
import { type AuthSession, refreshSession } from './session';

const FOREGROUND_PAUSE_MS = 30_000;
const PERIOD_MS = 300_000;

/** Renews the session when the app comes to the foreground, when the network is back, and every five minutes. */
export function keepSessionFresh(
  session: Store<AuthSession | null | undefined>,
  publish: (session: AuthSession | null) => void,
): () => void {
  async function renew(trigger: 'Foreground' | 'Periodic' | 'Reconnect') {
    const renewing = session.snapshot();
    if (!renewing) return;
    try {
      const renewed = await refreshSession();
      if (!renewed) console.warn(`[AuthProvider] ${trigger} refresh returned no session — signing out.`);
      // An auth event was faster.
      if (session.snapshot() === renewing) publish(renewed);
    } catch (error) {
      console.warn(`[AuthProvider] ${trigger} refresh failed:`, error);
    }
  }

  let lastForegroundRefresh = 0;
  const stopForeground = onForegroundChange((isActive) => {
    if (!isActive || !session.snapshot() || Date.now() - lastForegroundRefresh < FOREGROUND_PAUSE_MS) return;
    lastForegroundRefresh = Date.now();
    void renew('Foreground');
  });

  let wasOnline = true;
  const stopNetwork = watchNetworkStatus(({ isConnected, isInternetReachable }) => {
    const isOnline = isConnected && isInternetReachable !== false;
    if (isOnline && !wasOnline && isInForeground()) void renew('Reconnect');
    wasOnline = isOnline;
  });

  let timer: ReturnType<typeof setInterval> | undefined;
  const startPeriod = () => {
    clearInterval(timer);
    if (session.snapshot()) timer = setInterval(() => isInForeground() && renew('Periodic'), PERIOD_MS);
  };
  startPeriod();
  const stopPeriod = session.subscribe(startPeriod);

  return () => {
    stopForeground();
    stopNetwork();
    stopPeriod();
    clearInterval(timer);
  };
}
