import type { Store } from '../createStore';
import { isInForeground, onForegroundChange } from '../device/system/foreground';
import { detectReconnect, watchNetworkStatus } from '../useNetworkStatus';
import { type AuthSession, refreshSession } from './session';

const MIN_FOREGROUND_INTERVAL_MS = 30_000;
const PERIOD_MS = 300_000;

/**
 * Renews the session when the app comes to the foreground, when the network is back, and five minutes after the last
 * renewal.
 */
export function keepSessionFresh(
  session: Store<AuthSession | null | undefined>,
  publish: (session: AuthSession | null) => void,
): () => void {
  /** Returns null if the service has ended the session, and undefined without a session or if this fails. */
  async function renew(failure: string) {
    const renewing = session.snapshot();
    if (!renewing) return undefined;
    try {
      const renewed = await refreshSession();
      // An auth event may have published a newer session.
      if (session.snapshot() === renewing) publish(renewed);
      return renewed;
    } catch (error) {
      console.warn(failure, error);
      return undefined;
    }
  }

  let lastForegroundRefresh = 0;
  const stopForeground = onForegroundChange(async (isActive) => {
    if (!isActive || !session.snapshot() || Date.now() - lastForegroundRefresh < MIN_FOREGROUND_INTERVAL_MS)
      return;
    lastForegroundRefresh = Date.now();
    if ((await renew('[AuthProvider] Foreground refresh threw:')) === null) {
      console.warn(
        '[AuthProvider] Foreground refresh returned no session — signing out (likely revoked or enforce_sso flip).',
      );
    }
  });

  const stopNetwork = watchNetworkStatus(
    detectReconnect(() => isInForeground() && void renew('[AuthProvider] Reconnect refresh failed:')),
  );

  let timer: ReturnType<typeof setInterval> | undefined;
  const startPeriod = () => {
    clearInterval(timer);
    if (!session.snapshot()) return;
    timer = setInterval(() => {
      if (isInForeground()) void renew('[AuthProvider] Periodic refresh failed:');
    }, PERIOD_MS);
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
