import { createClient, type SupabaseClient } from '@supabase/supabase-js';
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
      flowType: 'implicit',
    },
    global: { fetch: fetchInTime },
  });
}

/** Every request waits for the session to be renewed, and a phone's `fetch` has no time limit of its own. */
const fetchInTime: typeof fetch = (input, options) =>
  String(input).includes('/auth/v1/')
    ? withRequestDeadline((signal) => fetch(input, { ...options, signal }))
    : forSameUser(fetch(input, options));
