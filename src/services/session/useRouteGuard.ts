import { router, useNavigationContainerRef, useSegments } from 'expo-router';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { guardRoute } from './routeGuard';

/** Keeps everyone on the routes that are for them. Pass undefined while it isn't known who is there. */
export function useRouteGuard(isSignedIn: boolean | undefined) {
  const segments = useSegments();
  const isStackMounted = useIsStackMounted();
  const wasSignedIn = useRef(isSignedIn);

  useEffect(() => {
    if (isSignedIn === undefined || !isStackMounted) return;
    const hasJustSignedOut = wasSignedIn.current === true && !isSignedIn;
    wasSignedIn.current = isSignedIn;
    // A redirect takes the place of the top screen only: those below would wait there for the next user.
    const leavesScreens = hasJustSignedOut && router.canDismiss();
    if (leavesScreens) router.dismissAll();
    const destination = leavesScreens ? '/login' : guardRoute({ segments, isSignedIn, hasJustSignedOut });
    if (destination) router.replace(destination);
  }, [isSignedIn, isStackMounted, segments]);
}

/** A redirect before that would replace the root layout itself, and with it everything it holds. */
export function useIsStackMounted() {
  const navigation = useNavigationContainerRef();
  return useSyncExternalStore(
    (onChange) => navigation.addListener('state', onChange),
    () => navigation.current?.getRootState()?.routes.some(({ state }) => state?.stale === false) ?? false,
    () => false,
  );
}
