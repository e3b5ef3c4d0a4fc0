import { RETURN_LINK } from '@/marketplace/data/connectCallbackUrl';
import { authBrowser } from '@/services/device/pages/authBrowser';
import { getAuthCallbackParams } from './callbackLink';

/**
 * Where the router goes for a link from outside. The login screen takes a redirect that ends a sign-in;
 * to the router it is nothing, or a forged one would take signed-in users away from what they do.
 */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string | null {
  // The screen that connects an app hears this link itself. Covered by a route, it would close its sheets.
  if (!initial && path.startsWith(RETURN_LINK)) return null;
  if (!getAuthCallbackParams(path, authBrowser.redirectTo)) return path;
  return initial ? '/' : null;
}
