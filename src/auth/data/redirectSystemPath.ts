import { RETURN_LINK } from '@/marketplace/data/connectCallbackUrl';
import { authBrowser } from '@/services/device/pages/authBrowser';
import { getAuthCallbackParams } from './callbackLink';

/**
 * Returns the route for a link from outside the app, or null to open none. A redirect that ends a sign-in opens no
 * screen of its own, as the login screen handles it: a forged one could take signed-in users away from their work.
 */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string | null {
  // This link returns from connecting an app such as Gmail. A new route would close the sheets of the screen that waits
  // for it.
  if (!initial && path.startsWith(RETURN_LINK)) return null;
  if (!getAuthCallbackParams(path, authBrowser.redirectTo)) return path;
  return initial ? '/' : null;
}
