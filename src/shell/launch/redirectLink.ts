import { type Href, router } from 'expo-router';
import { redirectSystemPath } from '@/auth/data/redirectSystemPath';
import { setup } from '@/auth/stores/setup';
import { chatEntryOfPath } from '@/chat/screen/data/chatRouteEntry';
import { isRouteOnScreen } from '@/notifications/stores/shownScreen';
import { noteArrival } from '@/services/busyStore';
import { hasLaunchLink } from '@/services/device/system/launchLink';
import { signedInUserId } from '@/services/session/userChange';
import { appPathFromDeepLink } from './launchLink';
import { openOnceAllowed } from './useInitialDeepLink';

/**
 * Returns the path that the router opens for a link from outside the app, or null. In a running app, the router might
 * close other screens and lose their forms. So this opens the link's screen on top of them, once the user has signed in
 * and finished the setup. Links that belong to a sign-in are left to the router.
 */
export function redirectLink(link: { path: string; initial: boolean }): string | null {
  // Android reports the link of the first start again whenever the app's JavaScript restarts.
  if (link.initial && !hasLaunchLink()) return '/';
  const target = redirectSystemPath(link);
  const path = link.initial ? null : appPathFromDeepLink(target);
  if (!path) return target;
  if (!signedInUserId() || setup.snapshot() !== 'done') {
    openOnceAllowed(path);
    return null;
  }
  noteArrival();
  if (isRouteOnScreen(path)) return null;
  const params = chatEntryOfPath(path);
  router.push(params ? { pathname: '/', params } : (path as Href));
  return null;
}
