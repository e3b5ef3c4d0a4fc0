import { asNumber } from '../parse';
import { getCurrentSession } from './session';
import { tokenClaims } from './tokenClaims';

/**
 * Returns the service's time, because a device's clock may be hours off. The session's token contains its expiry time
 * by the service's clock, and `expires_at` is the same moment by the device's clock.
 */
export async function serviceTime(): Promise<number> {
  const session = await getCurrentSession();
  const expiry = asNumber(tokenClaims(session?.access_token).exp);
  const ahead = expiry === null || !session?.expires_at ? 0 : expiry - session.expires_at;
  return Date.now() + ahead * 1000;
}

/** A session that arrives late looks like one from a clock that is behind. */
const MAX_DELAY_MS = 30_000;

/** Returns what to add to the device's time to get the service's, or 0 if both may be right. */
export async function findClockCorrection() {
  const ahead = (await serviceTime()) - Date.now();
  return Math.abs(ahead) > MAX_DELAY_MS ? ahead : 0;
}

/** The clocks' difference is known only to about a second. */
const CLOCK_MS = 2000;

/** Returns the earliest time that the service can have stored for a request sent at `sentAt`. */
export const earliestFor = async (sentAt: number) => sentAt + (await serviceTime()) - Date.now() - CLOCK_MS;
