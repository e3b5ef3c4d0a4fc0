import { asNumber, asRecord, asText, parseJson } from '../parse';
import { secureSessionStorage } from './secureSessionStorage';
import type { AuthSession } from './session';

/** Printable ASCII. Other characters may be refused in a header. */
const SENDABLE_TOKEN = /^[\x20-\x7e]+$/;

/**
 * Removes a session with a damaged token, which signs this device out. The client also reads values without a token
 * through this.
 */
export async function readStoredSession(key: string): Promise<string | null> {
  const stored = await secureSessionStorage.getItem(key);
  const token = asRecord(parseJson(stored)).access_token;
  if (token === undefined || (typeof token === 'string' && SENDABLE_TOKEN.test(token))) return stored;

  console.warn('[SupabaseStorage] The stored session is damaged, and was removed.');
  await secureSessionStorage.removeItem(key);
  return null;
}

export function isSession(value: unknown): value is AuthSession {
  const { access_token, refresh_token, expires_at, user } = asRecord(value);
  return Boolean(
    asText(access_token) &&
      asText(refresh_token) &&
      asNumber(expires_at) !== null &&
      asText(asRecord(user).id),
  );
}
