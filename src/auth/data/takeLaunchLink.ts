import { getLaunchLink } from '@/services/device/system/launchLink';

let isTaken = false;

/** The link that started the app, once: the system names the same one after a sign-out, and it must not sign in again. */
export async function takeLaunchLink(): Promise<string | null> {
  if (isTaken) return null;
  isTaken = true;
  return getLaunchLink().catch((error) => {
    console.warn('[Auth] Initial link unavailable:', error);
    return null;
  });
}
