import { useSegments } from 'expo-router';
import { useEffect } from 'react';
import { onForegroundChange } from '@/services/device/system/foreground';
import { push } from '@/services/device/system/push';
import { useIsStackMounted } from '@/services/session/useRouteGuard';
import { singleFlight } from '@/services/singleFlight';
import { registerForPush } from '../data/pushRegistration';
import { useNotifications } from '../data/useNotifications';
import { keepFeedFresh } from '../stores/feedRefresh';
import { followPushTaps } from '../stores/notificationActions';

export function SignedInNotifications({ userId }: { userId: string }) {
  useEffect(() => keepFeedFresh(userId), [userId]);
  useEffect(() => registerWithoutAsking(), []);

  const { toldAt, unseenCount } = useNotifications();
  // Also when it is the same: a push may have brought another number, and been read elsewhere.
  useEffect(() => {
    if (toldAt > 0) push.setBadge(unseenCount).catch(() => {});
  }, [toldAt, unseenCount]);

  // The screens of signing in end by replacing whatever is on top, so a tap waits until they have gone.
  const [firstSegment] = useSegments();
  const canNavigate = useIsStackMounted() && firstSegment !== '(auth)';
  useEffect(() => (canNavigate ? followPushTaps() : undefined), [canNavigate]);

  return null;
}

/** Once more at each return until it is done: the user may have allowed it in the system's settings. */
function registerWithoutAsking() {
  let [isDone, isWanted] = [false, true];
  const register = singleFlight(async () => {
    try {
      isDone = await registerForPush({ mayAsk: false });
    } catch (error) {
      if (isWanted) console.warn('[Notifications] Push registration failed', error);
    }
  });
  void register();
  const stop = onForegroundChange((isActive) => isActive && !isDone && void register());
  return () => {
    isWanted = false;
    stop();
  };
}
