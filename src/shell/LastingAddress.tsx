import { type Href, router, useNavigationContainerRef, useUnstableGlobalHref } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useStore } from '@/services/createStore';
import { showAddress } from '@/services/device/navigation/addressBar';
import { useIsStackMounted } from '@/services/session/useRouteGuard';
import { isRecovering } from './ErrorBoundary';

/** To the router, a parameter that was taken off a route has the value "undefined". */
const withoutTakenOff = (href: string) => {
  const [path = '', query = ''] = href.split('?');
  const left = query.split('&').filter((parameter) => parameter && !parameter.endsWith('=undefined'));
  return left.length > 0 ? `${path}?${left.join('&')}` : path;
};

/**
 * The recovery screen takes the place of the navigator. The router then forgets where the user was and makes
 * up an address, which a reload or "Try again" would open. Stands above the error boundaries.
 */
export function LastingAddress() {
  const navigation = useNavigationContainerRef();
  const href = withoutTakenOff(useUnstableGlobalHref());
  // The browser's back button may unmount the stack too, for a moment, and is to lead elsewhere.
  const isStackMounted = useIsStackMounted();
  const isLost = useStore(isRecovering);
  const last = useRef<{ href: string; isLost: boolean } | null>(null);

  useEffect(() => {
    const known = last.current;
    if (isStackMounted) {
      last.current = { href: known?.isLost ? known.href : href, isLost: false };
      if (known?.isLost) router.replace(known.href as Href);
      return;
    }
    if (!known || !isLost) return;
    known.isLost = true;
    // After the router has written its own.
    const restore = () => void setTimeout(() => known === last.current && showAddress(known.href));
    restore();
    return navigation.addListener('state', restore);
  }, [isStackMounted, isLost, href, navigation]);

  return null;
}
