import { asNumber } from '../parse';
import { getCurrentSession } from './session';
import { tokenClaims } from './tokenClaims';

/**
 * The service's time, in milliseconds since the epoch. A device's clock may be hours off: the token tells when it
 * expires by the service's clock, and the session when it does by the device's.
 */
export async function serviceTime(): Promise<number> {
  const session = await getCurrentSession();
  const expiry = asNumber(tokenClaims(session?.access_token).exp);
  const ahead = expiry === null || !session?.expires_at ? 0 : expiry - session.expires_at;
  return Date.now() + ahead * 1000;
}

/** It is known to about a second. */
const CLOCK_MS = 2000;

/** The earliest time that the service can have noted for what the device has sent at `sentAt`. */
export const earliestFor = async (sentAt: number) => sentAt + (await serviceTime()) - Date.now() - CLOCK_MS;
