import { authBrowser } from '@/services/device/pages/authBrowser';
import { getAuthCallbackParams } from './callbackLink';

/**
 * Where the router goes for a link from outside. The login screen takes a redirect that ends a sign-in;
 * to the router it is nothing, or a forged one would take signed-in users away from what they do.
 */
export function redirectSystemPath({ path, initial }: { path: string; initial: boolean }): string | null {
  if (!getAuthCallbackParams(path, authBrowser.redirectTo)) return path;
  return initial ? '/' : null;
}
