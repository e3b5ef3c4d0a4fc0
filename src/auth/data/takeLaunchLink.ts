import { getLaunchLink } from '@/services/device/system/launchLink';
import { missedRedirect } from './openSignIn';

let isTaken = false;

/**
 * The link that started the app, or the redirect that this start has missed, once: the system names the same one after a
 * sign-out, and it must not sign in again.
 */
export async function takeLaunchLink(): Promise<string | null> {
  if (isTaken) return null;
  isTaken = true;
  const redirect = await missedRedirect();
  return (
    redirect ??
    getLaunchLink().catch((error) => {
      console.warn('[Auth] Initial link unavailable:', error);
      return null;
    })
  );
}
