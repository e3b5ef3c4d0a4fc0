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
  return createClient(url, anonKey, {
    auth: {
      storage: { ...secureSessionStorage, getItem: readStoredSession },
      storageKey: sessionStorageKey(id),
      autoRefreshToken: true,
      persistSession: true,
      detectSessionInUrl: false,
      // A sign-in through the browser ends with a code that only the device which began it can use.
      flowType: 'pkce',
    },
    global: { fetch: fetchInTime },
  });
}

/** Every request waits for the session to be renewed, and a phone's `fetch` has no time limit of its own. */
const fetchInTime: typeof fetch = async (input, options) => {
  if (!String(input).includes('/auth/v1/')) return forSameUser(fetch(input, options));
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
