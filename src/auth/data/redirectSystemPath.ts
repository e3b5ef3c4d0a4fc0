import { RETURN_LINK } from '@/marketplace/data/connectCallbackUrl';
import { authBrowser } from '@/services/device/pages/authBrowser';
import { getAuthCallbackParams } from './callbackLink';

/**
 * Decides which route opens for a link from outside the app; null opens none. The login screen handles the redirects
 * that end a sign-in, so they open nothing here. Otherwise a forged one could take signed-in users away from their
 * work.
 */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string | null {
  // This link ends the connecting of an app such as Gmail. The screen that began it listens for the link itself, and a
  // new route on top would close its sheets.
  if (!initial && path.startsWith(RETURN_LINK)) return null;
  if (!getAuthCallbackParams(path, authBrowser.redirectTo)) return path;
  return initial ? '/' : null;
}
