import { type Href, router, useNavigationContainerRef, useUnstableGlobalHref } from 'expo-router';
import { useEffect, useRef } from 'react';
import { useStore } from '@/services/createStore';
import { showAddress } from '@/services/device/navigation/addressBar';
import { useIsStackMounted } from '@/services/session/useRouteGuard';
import { isRecoveryScreenShown } from './ErrorBoundary';

/** The router writes a removed parameter as `name=undefined`. */
const withoutRemovedParameters = (href: string) => {
  const [path = '', query = ''] = href.split('?');
  const remaining = query.split('&').filter((parameter) => parameter && !parameter.endsWith('=undefined'));
  return remaining.length > 0 ? `${path}?${remaining.join('&')}` : path;
};

/**
 * Keeps the browser's address after a crash, so that a reload or "Try again" opens the same screen. While the recovery
 * screen is shown, the router writes another address. This restores the last one, and opens it when the navigator is
 * back. Must be above the error boundaries.
 */
export function KeepAddressAfterCrash() {
  const navigation = useNavigationContainerRef();
  const href = withoutRemovedParameters(useUnstableGlobalHref());
  const isStackMounted = useIsStackMounted();
  const hasCrashed = useStore(isRecoveryScreenShown);
  const last = useRef<{ href: string; mustRestore: boolean } | null>(null);

  useEffect(() => {
    const lastAddress = last.current;
    if (isStackMounted) {
      last.current = { href: lastAddress?.mustRestore ? lastAddress.href : href, mustRestore: false };
      if (lastAddress?.mustRestore) router.replace(lastAddress.href as Href);
      return;
    }
    // Without a crash, the browser's back button has unmounted the stack, and the new address is right.
    if (!lastAddress || !hasCrashed) return;
    lastAddress.mustRestore = true;
    // The router writes its address after each change of its state, so this runs a moment later.
    const restoreAddress = () =>
      void setTimeout(() => lastAddress === last.current && showAddress(lastAddress.href));
    restoreAddress();
    return navigation.addListener('state', restoreAddress);
  }, [isStackMounted, hasCrashed, href, navigation]);

  return null;
}
