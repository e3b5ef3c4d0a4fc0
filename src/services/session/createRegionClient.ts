/**
 * Creates the Supabase client for one of the service's regions, and works around the client's problems with lost
 * connections, several tabs and wrong clocks.
 */

import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { withTabLock } from '../device/storage/exclusive';
import '../device/system/webCrypto';
import { streamedFetch } from '../device/network/streamedFetch';
import { retryWhileNotFound } from '../justCreated';
import { asRecord, parseJson } from '../parse';
import { READING_DEADLINE_MS, WRITING_DEADLINE_MS, withRequestDeadline } from '../requests';
import { untilOnline } from '../useNetworkStatus';
import { isMissingSessionError } from './authErrors';
import { isSession, readStoredSession } from './readStoredSession';
import { getRegion, type RegionId, sessionStorageKey } from './regions';
import { secureSessionStorage } from './secureSessionStorage';
import { rejectIfUserChanges, sessionEndings, signedInUserId } from './userChange';

export function createRegionClient(id: RegionId): SupabaseClient {
  const { url, anonKey } = getRegion(id);
  const storageKey = sessionStorageKey(id);
  const renewToken = async () => (await client.auth.refreshSession()).data.session?.access_token;
  const client: SupabaseClient = createClient(url, anonKey, {
    auth: {
      storage: { ...secureSessionStorage, getItem: readStoredSession },
      storageKey,
      autoRefreshToken: true,
      persistSession: true,
      detectSessionInUrl: false,
      // With PKCE, only the device that began a sign-in can use its code.
      flowType: 'pkce',
    },
    global: {
      async fetch(input, options) {
        if (String(input).includes('/auth/v1/')) return fetchAuth(input, options);
        const lacksUserToken = new Headers(options?.headers).get('Authorization') === `Bearer ${anonKey}`;
        // The user is signed in, but their token couldn't be renewed, or was deleted with the browser's data.
        if (lacksUserToken && (signedInUserId() || (await readStoredSession(storageKey))))
          throw new TokenNotRenewedError();
        return retryWhileNotFound({ ...options, url: String(input) }, () =>
          fetchWithValidToken(input, options, renewToken),
        );
      },
    },
  });
  renewOncePerBrowser(client, storageKey);
  return client;
}

/**
 * Thrown instead of sending a request without the user's token: the service would return empty tables. To the caller,
 * this looks like a lost connection.
 */
class TokenNotRenewedError extends TypeError {
  constructor() {
    super('Network request failed');
  }
}

/**
 * Lets one tab at a time renew the token. The tabs share a session, but each refresh token works only once, and a
 * second use would end the session. So each tab first looks for a token that another has stored. This replaces a
 * private method, so the client's version is pinned.
 */
function renewOncePerBrowser({ auth }: SupabaseClient, storageKey: string) {
  // biome-ignore lint/complexity/useLiteralKeys: TypeScript lets nothing else reach a private member
  const renew = auth['_callRefreshToken'].bind(auth);
  // biome-ignore lint/complexity/useLiteralKeys: As above
  auth['_callRefreshToken'] = (refreshToken: string) =>
    withTabLock(`renewal ${storageKey}`, async () => {
      const stored = parseJson(await readStoredSession(storageKey));
      const isRenewed = isSession(stored) && stored.refresh_token !== refreshToken;
      if (isRenewed) return { data: stored, error: null };
      const result = await renew(refreshToken);
      // So the app shows an alert when it signs the user out.
      if (result.error && isMissingSessionError(result.error)) sessionEndings.emit();
      return result;
    });
}

/** Renews a refused token and tries again, as the client itself looks only at the token's age. */
async function fetchWithValidToken(
  input: RequestInfo | URL,
  options: RequestInit | undefined,
  renewToken: () => Promise<string | undefined>,
) {
  const response = await rejectIfUserChanges(send(input, options));
  const token = response.status === 401 && (await renewToken());
  if (!token) return response;

  const headers = new Headers(options?.headers);
  headers.set('Authorization', `Bearer ${token}`);
  return rejectIfUserChanges(send(input, { ...options, headers }));
}

const send: typeof fetch = (input, options) => {
  const { method = 'GET', headers, signal, body } = options ?? {};
  // A file may take long.
  if (body && typeof body !== 'string') return fetch(input, options);
  const isRead = method === 'GET' || method === 'HEAD';
  const run = (deadline: AbortSignal) =>
    method !== 'HEAD'
      ? fetch(input, { ...options, signal: deadline })
      : // On Android, `fetch` fails if the response to a HEAD request has a length but no content.
        streamedFetch(
          { url: String(input), method, headers: Object.fromEntries(new Headers(headers)) },
          deadline,
        );
  return withRequestDeadline(run, isRead ? READING_DEADLINE_MS : WRITING_DEADLINE_MS, signal ?? undefined);
};

/**
 * A renewal waits this long for the connection, so that it is sent as soon as the connection is back: the client's own
 * retries are up to 13 seconds apart. It is then sent anyway, as a device may be wrong about being offline.
 */
const WAIT_FOR_CONNECTION_MS = 5000;

/** Has a time limit, because other requests wait until the session is renewed. */
const fetchAuth: typeof fetch = async (input, options) => {
  const isRenewal = String(input).includes('grant_type=refresh_token');
  if (isRenewal) await withRequestDeadline(untilOnline, WAIT_FOR_CONNECTION_MS).catch(() => {});
  if (isRenewal && Date.now() < noRenewalsUntil) throw new Error('Too many renewals');
  const response = await withRequestDeadline(async (signal) => {
    const response = await fetch(input, { ...options, signal });
    // Reads the body here, because the client would wait for it without a time limit.
    return new Response((await response.text()) || null, response);
  });
  if (isRenewal) await throwIfRefusalIsUnclear(response);
  else await reportSessionEnd(response, String(input));
  return response.ok && String(input).includes('/token?') ? withoutExpiryTime(response) : response;
};

/**
 * If the session was ended on another device, the service refuses to return the user (403), and the client silently
 * removes the session. So this reports the end.
 */
async function reportSessionEnd(response: Response, address: string) {
  if (response.status !== 403 || !/\/user(\?|$)/.test(address)) return;
  const { error_code, code } = asRecord(parseJson(await response.clone().text()));
  if (isMissingSessionError({ code: error_code ?? code })) sessionEndings.emit();
}

/**
 * Removes the time at which the token expires, so that the client calculates it from `expires_in`. With a wrong device
 * clock, it would otherwise take every token for expired, or none.
 */
async function withoutExpiryTime(response: Response) {
  const { expires_at: _, ...others } = asRecord(await response.json());
  return new Response(JSON.stringify(others), response);
}

/**
 * After a 429, no renewals are sent for this long. The client retries a renewal for 25 seconds, so one of its retries
 * still reaches the service.
 */
const RENEWAL_PAUSE_MS = 10_000;
let noRenewalsUntil = 0;

/**
 * The client takes any 4xx for the end of the session, but only a 400 with an error code means that. For example, a 403
 * may come from a filter on the way. So any other 4xx throws, as if the device were offline.
 */
async function throwIfRefusalIsUnclear(response: Response) {
  if (response.ok || response.status >= 500) return;
  if (response.status === 429) noRenewalsUntil = Date.now() + RENEWAL_PAUSE_MS;
  const { error_code, code, error } = asRecord(parseJson(await response.clone().text()));
  if (response.status !== 400 || !(error_code ?? code ?? error))
    throw new Error(`The renewal was answered with ${response.status}`);
}
