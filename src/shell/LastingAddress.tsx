import { type Href, router, useNavigationContainerRef, useUnstableGlobalHref } from 'expo-router';
import { useEffect, useRef } from 'react';
import { showAddress } from '@/services/device/navigation/addressBar';
import { useIsStackMounted } from '@/services/session/useRouteGuard';

/**
 * The recovery screen takes the place of the navigator. The router then forgets where the user was and makes
 * up an address, which a reload or "Try again" would open. Stands above the error boundaries.
 */
export function LastingAddress() {
  const navigation = useNavigationContainerRef();
  const href = useUnstableGlobalHref();
  const isStackMounted = useIsStackMounted();
  const last = useRef<{ href: string; isLost: boolean } | null>(null);

  useEffect(() => {
    const known = last.current;
    if (isStackMounted) {
      last.current = { href: known?.isLost ? known.href : href, isLost: false };
      if (known?.isLost) router.replace(known.href as Href);
      return;
    }
    if (!known) return;
    known.isLost = true;
    // After the router has written its own.
    const restore = () => void setTimeout(() => known === last.current && showAddress(known.href));
    restore();
    return navigation.addListener('state', restore);
  }, [isStackMounted, href, navigation]);

  return null;
}
