import { getLaunchLink } from '@/services/device/system/launchLink';
import { readMissedRedirect } from './openSignIn';

let wasRead = false;

/**
 * Returns the link that started the app, or a redirect that arrived before the start. Later calls return null: after a
 * sign-out, the system still reports the link, which must not sign in again.
 */
export async function readLaunchLinkOnce(): Promise<string | null> {
  if (wasRead) return null;
  wasRead = true;
  const redirect = await readMissedRedirect();
  return (
    redirect ??
    getLaunchLink().catch((error) => {
      console.warn('[Auth] Initial link unavailable:', error);
      return null;
    })
  );
}
