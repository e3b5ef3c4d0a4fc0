import { RETURN_LINK } from '@/marketplace/data/connectCallbackUrl';
import { authBrowser } from '@/services/device/pages/authBrowser';
import { getAuthCallbackParams } from './callbackLink';

/**
 * Decides where the router goes for a link from outside the app. It ignores redirects that end a sign-in, because the
 * login screen handles them. Otherwise a forged one could take signed-in users away from their work.
 */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string | null {
  // The screen that connects an app listens for this link itself. A route that opened on top would close its sheets.
  if (!initial && path.startsWith(RETURN_LINK)) return null;
  if (!getAuthCallbackParams(path, authBrowser.redirectTo)) return path;
  return initial ? '/' : null;
}
