import { router, useNavigationContainerRef, useSegments } from 'expo-router';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { guardRoute } from './routeGuard';

/** Redirects the user from routes that aren't for them. `isSignedIn` is undefined until that is known. */
export function useRouteGuard(isSignedIn: boolean | undefined) {
  const segments = useSegments();
  const isStackMounted = useIsStackMounted();
  const wasSignedIn = useRef(isSignedIn);

  useEffect(() => {
    if (isSignedIn === undefined || !isStackMounted) return;
    const hasJustSignedOut = wasSignedIn.current === true && !isSignedIn;
    wasSignedIn.current = isSignedIn;
    // A redirect replaces only the top screen, and the next user would find the ones below it.
    const hasScreensToRemove = hasJustSignedOut && router.canDismiss();
    if (hasScreensToRemove) router.dismissAll();
    const destination = hasScreensToRemove
      ? '/login'
      : guardRoute({ segments, isSignedIn, hasJustSignedOut });
    if (destination) router.replace(destination);
  }, [isSignedIn, isStackMounted, segments]);
}

/** Whether the screens are mounted. A redirect before that would replace the whole root layout. */
export function useIsStackMounted() {
  const navigation = useNavigationContainerRef();
  return useSyncExternalStore(
    (onChange) => navigation.addListener('state', onChange),
    // The state of a mounted navigator isn't `stale`.
    () => navigation.current?.getRootState()?.routes.some(({ state }) => state?.stale === false) ?? false,
    () => false,
  );
}
