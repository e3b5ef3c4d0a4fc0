import { router, useNavigationContainerRef, useSegments } from 'expo-router';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { guardRoute } from './routeGuard';

/**
 * Redirects the user from routes that aren't for them. Pass undefined until it is known whether somebody is
 * signed in.
 */
export function useRouteGuard(isSignedIn: boolean | undefined) {
  const segments = useSegments();
  const isStackMounted = useIsStackMounted();
  const wasSignedIn = useRef(isSignedIn);

  useEffect(() => {
    if (isSignedIn === undefined || !isStackMounted) return;
    const hasJustSignedOut = wasSignedIn.current === true && !isSignedIn;
    wasSignedIn.current = isSignedIn;
    // A redirect replaces only the top screen. So the ones below it are removed first, as the next user would find
    // them.
    const hasScreensToRemove = hasJustSignedOut && router.canDismiss();
    if (hasScreensToRemove) router.dismissAll();
    const destination = hasScreensToRemove
      ? '/login'
      : guardRoute({ segments, isSignedIn, hasJustSignedOut });
    if (destination) router.replace(destination);
  }, [isSignedIn, isStackMounted, segments]);
}

/**
 * Whether the screens are mounted. A redirect before that would replace the root layout, and everything in
 * it.
 */
export function useIsStackMounted() {
  const navigation = useNavigationContainerRef();
  return useSyncExternalStore(
    (onChange) => navigation.addListener('state', onChange),
    // A navigator's state is no longer `stale` once it is mounted.
    () => navigation.current?.getRootState()?.routes.some(({ state }) => state?.stale === false) ?? false,
    () => false,
  );
}
