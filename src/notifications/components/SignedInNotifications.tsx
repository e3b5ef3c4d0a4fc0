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
  useEffect(() => registerIfAllowed(), []);

  const { updatedAt, unseenCount } = useNotifications();
  // Sets the badge even if the count hasn't changed: a push may have raised the badge, and was then read on another
  // device.
  useEffect(() => {
    if (updatedAt > 0) push.setBadge(unseenCount).catch(() => {});
  }, [updatedAt, unseenCount]);

  // A sign-in ends by replacing the top screen, which could be the one that a tap has opened. So taps wait until then.
  const [firstSegment] = useSegments();
  const canNavigate = useIsStackMounted() && firstSegment !== '(auth)';
  useEffect(() => (canNavigate ? followPushTaps() : undefined), [canNavigate]);

  return null;
}

/** Registers the device as soon as push notifications are allowed, which may change in the system's settings. */
function registerIfAllowed() {
  let [isDone, isMounted] = [false, true];
  const register = singleFlight(async () => {
    try {
      isDone = await registerForPush({ mayAsk: false });
    } catch (error) {
      if (isMounted) console.warn('[Notifications] Push registration failed', error);
    }
  });
  void register();
  const stop = onForegroundChange((isActive) => isActive && !isDone && void register());
  return () => {
    isMounted = false;
    stop();
  };
}
