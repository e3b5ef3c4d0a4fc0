import { type Href, router } from 'expo-router';
import { redirectSystemPath } from '@/auth/data/redirectSystemPath';
import { chatEntryOfPath } from '@/chat/screen/data/chatRouteEntry';
import { isShown } from '@/notifications/stores/shownScreen';
import { hasLaunchLink } from '@/services/device/system/launchLink';
import { appPathFromDeepLink } from './launchLink';

/**
 * Where the router goes for a link from outside. Once the app runs it goes nowhere: to reach a tab it would clear its way,
 * and take forms along without a word. So the link's screen is laid over them, as that of a notification is.
 */
export function redirectLink(link: { path: string; initial: boolean }): string | null {
  // Android names the link of the first start again after each restart of the scripts.
  if (link.initial && !hasLaunchLink()) return '/';
  const target = redirectSystemPath(link);
  const path = link.initial ? null : appPathFromDeepLink(target);
  if (!path) return target;
  if (isShown(path)) return null;
  const params = chatEntryOfPath(path);
  router.push(params ? { pathname: '/', params } : (path as Href));
  return null;
}
