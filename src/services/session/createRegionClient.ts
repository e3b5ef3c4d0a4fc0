import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { inTurnOfTabs } from '../device/storage/exclusive';
import '../device/system/webCrypto';
import { streamedFetch } from '../device/network/streamedFetch';
import { untilFound } from '../justMade';
import { asRecord, parseJson } from '../parse';
import { READING_DEADLINE_MS, withRequestDeadline } from '../requests';
import { isMissingSessionError } from './authErrors';
import { isSession, readStoredSession } from './readStoredSession';
import { getRegion, type RegionId, sessionStorageKey } from './regions';
import { secureSessionStorage } from './secureSessionStorage';
import { forSameUser, sessionEndings, signedInUserId } from './userChange';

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
      // A sign-in through the browser ends with a code that only the device which began it can use.
      flowType: 'pkce',
    },
    global: {
      async fetch(input, options) {
        if (String(input).includes('/auth/v1/')) return fetchInTime(input, options);
        const isNobody = new Headers(options?.headers).get('Authorization') === `Bearer ${anonKey}`;
        if (isNobody && (signedInUserId() || (await readStoredSession(storageKey))))
          throw new TokenNotRenewedError();
        return untilFound({ ...options, url: String(input) }, () =>
          fetchWithValidToken(input, options, renewToken),
        );
      },
    },
  });
  renewOncePerBrowser(client, storageKey);
  return client;
}

/**
 * Where a token can't be renewed, or was cleared with the browser's data, the client asks with its public key, and
 * the tables answer as if the user had nothing. Such a request isn't sent: it fails as without a connection.
 */
class TokenNotRenewedError extends TypeError {
  constructor() {
    super('Network request failed');
  }
}

/**
 * The tabs of a browser share one session, and each token renews it once: a tab that uses an old one ends it for
 * all. So one renews at a time, and takes over what another has stored meanwhile. The method is private: the
 * client's version is pinned.
 */
function renewOncePerBrowser({ auth }: SupabaseClient, storageKey: string) {
  // biome-ignore lint/complexity/useLiteralKeys: TypeScript lets nothing else reach a private member
  const renew = auth['_callRefreshToken'].bind(auth);
  // biome-ignore lint/complexity/useLiteralKeys: As above
  auth['_callRefreshToken'] = (refreshToken: string) =>
    inTurnOfTabs(`renewal ${storageKey}`, async () => {
      const stored = parseJson(await readStoredSession(storageKey));
      const isRenewed = isSession(stored) && stored.refresh_token !== refreshToken;
      if (isRenewed) return { data: stored, error: null };
      const answer = await renew(refreshToken);
      if (answer.error && isMissingSessionError(answer.error)) sessionEndings.emit();
      return answer;
    });
}

/** The client renews a token by its age alone. One that is refused before is renewed once, as in `fetchAsUser`. */
async function fetchWithValidToken(
  input: RequestInfo | URL,
  options: RequestInit | undefined,
  renewToken: () => Promise<string | undefined>,
) {
  const response = await forSameUser(send(input, options));
  const token = response.status === 401 && (await renewToken());
  if (!token) return response;

  const headers = new Headers(options?.headers);
  headers.set('Authorization', `Bearer ${token}`);
  return forSameUser(send(input, { ...options, headers }));
}

const send: typeof fetch = (input, options) => {
  const { method = 'GET', headers, signal } = options ?? {};
  if (method !== 'GET' && method !== 'HEAD') return fetch(input, options);
  const read = (deadline: AbortSignal) =>
    method === 'GET'
      ? fetch(input, { ...options, signal: deadline })
      : // Android fails one whose answer tells a length, and brings nothing of it.
        streamedFetch(
          { url: String(input), method, headers: Object.fromEntries(new Headers(headers)) },
          deadline,
        );
  return withRequestDeadline(read, READING_DEADLINE_MS, signal ?? undefined);
};

/** Every request waits for the session to be renewed, and a phone's `fetch` has no time limit of its own. */
const fetchInTime: typeof fetch = async (input, options) => {
  const isRenewal = String(input).includes('grant_type=refresh_token');
  if (isRenewal && Date.now() < renewalsRestUntil) throw new Error('Too many renewals');
  const response = await withRequestDeadline(async (signal) => {
    const answer = await fetch(input, { ...options, signal });
    // Read here, since the client would wait for the rest without a limit.
    return new Response((await answer.text()) || null, answer);
  });
  if (isRenewal) await refuseUnclearEnd(response);
  else await noteEnd(response, String(input));
  return response.ok && String(input).includes('/token?') ? withoutExpiryTime(response) : response;
};

/** Asked for the user of a session that was ended elsewhere, the client drops it before any renewal could tell why. */
async function noteEnd(response: Response, address: string) {
  if (response.status !== 403 || !/\/user(\?|$)/.test(address)) return;
  const { error_code, code } = asRecord(parseJson(await response.clone().text()));
  if (isMissingSessionError({ code: error_code ?? code })) sessionEndings.emit();
}

/**
 * Without the time at which the token expires, the client reckons it from `expires_in`. The service's own would be
 * held against the device's clock, and where that is wrong, each token counts as expired, or none.
 */
async function withoutExpiryTime(response: Response) {
  const { expires_at: _, ...answer } = asRecord(await response.json());
  return new Response(JSON.stringify(answer), response);
}

/**
 * The client tries for 25 seconds, after ever longer pauses, and then repeats its failure for a minute: a rest that
 * outlasted its tries would keep the app from everything for all that time.
 */
const REST_MS = 10_000;
let renewalsRestUntil = 0;

/**
 * The client takes any refused renewal for the session's end. Only a 400 with a code says that: a 429 speaks
 * of everybody behind the same address, and a 403 may come from a filter on the way. The rest fails as if offline.
 */
async function refuseUnclearEnd(response: Response) {
  if (response.ok || response.status >= 500) return;
  if (response.status === 429) renewalsRestUntil = Date.now() + REST_MS;
  const { error_code, code, error } = asRecord(parseJson(await response.clone().text()));
  if (response.status !== 400 || !(error_code ?? code ?? error))
    throw new Error(`The renewal was answered with ${response.status}`);
}
