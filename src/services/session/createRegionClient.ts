import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import '../device/system/webCrypto';
import { asRecord, parseJson } from '../parse';
import { withRequestDeadline } from '../requests';
import { readStoredSession } from './readStoredSession';
import { getRegion, type RegionId, sessionStorageKey } from './regions';
import { secureSessionStorage } from './secureSessionStorage';
import { forSameUser } from './userChange';

export function createRegionClient(id: RegionId): SupabaseClient {
  const { url, anonKey } = getRegion(id);
  const renewToken = async () => (await client.auth.refreshSession()).data.session?.access_token;
  const client: SupabaseClient = createClient(url, anonKey, {
    auth: {
      storage: { ...secureSessionStorage, getItem: readStoredSession },
      storageKey: sessionStorageKey(id),
      autoRefreshToken: true,
      persistSession: true,
      detectSessionInUrl: false,
      // A sign-in through the browser ends with a code that only the device which began it can use.
      flowType: 'pkce',
    },
    global: {
      fetch: (input, options) =>
        String(input).includes('/auth/v1/')
          ? fetchInTime(input, options)
          : fetchWithValidToken(input, options, renewToken),
    },
  });
  return client;
}

/** The client renews a token by its age alone. One that is refused before is renewed once, as in `fetchAsUser`. */
async function fetchWithValidToken(
  input: RequestInfo | URL,
  options: RequestInit | undefined,
  renewToken: () => Promise<string | undefined>,
) {
  const response = await forSameUser(fetch(input, options));
  const token = response.status === 401 && (await renewToken());
  if (!token) return response;

  const headers = new Headers(options?.headers);
  headers.set('Authorization', `Bearer ${token}`);
  return forSameUser(fetch(input, { ...options, headers }));
}

/** Every request waits for the session to be renewed, and a phone's `fetch` has no time limit of its own. */
const fetchInTime: typeof fetch = async (input, options) => {
  const isRenewal = String(input).includes('grant_type=refresh_token');
  if (isRenewal && Date.now() < renewalsRestUntil) throw new Error('Too many renewals');
  const response = await withRequestDeadline((signal) => fetch(input, { ...options, signal }));
  if (isRenewal) await refuseUnclearEnd(response);
  return response;
};

const REST_MS = 30_000;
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
