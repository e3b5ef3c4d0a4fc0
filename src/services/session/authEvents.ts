import type { AuthChangeEvent } from '@supabase/supabase-js';
import { parseJson } from '../parse';
import { isSession, readStoredSession } from './readStoredSession';
import { type RegionId, sessionStorageKey } from './regions';
import type { AuthSession } from './session';
import { clientFor, getActiveRegionIdSync, onRegionSwitch } from './supabase';

export type AuthListener = (event: AuthChangeEvent, session: AuthSession | null) => void;

/**
 * Reports the current session, and then each sign-in, renewal and sign-out. After a switch of region, reports no
 * session and starts again.
 */
export function onActiveAuthStateChange(listener: AuthListener): () => void {
  let stopRegionEvents = listenToRegion(getActiveRegionIdSync(), listener);
  const stopRegionSwitches = onRegionSwitch(() => {
    stopRegionEvents();
    listener('INITIAL_SESSION', null);
    stopRegionEvents = listenToRegion(getActiveRegionIdSync(), listener);
  });
  return () => {
    stopRegionSwitches();
    stopRegionEvents();
  };
}

/** How long the client has to report the session. Online, this is usually enough to renew the token. */
const FIRST_EVENT_TIMEOUT_MS = 1000;

function listenToRegion(id: RegionId, listener: AuthListener): () => void {
  let eventCount = 0;
  let isClosed = false;

  /** Does nothing if another event arrives first. With `evenIfNone`, also reports that there is no session. */
  async function announceStoredSession({ evenIfNone }: { evenIfNone: boolean }) {
    const countBefore = eventCount;
    const session = await readPersistedSession(id);
    if (isClosed || eventCount !== countBefore) return;
    if (session || evenIfNone) listener('INITIAL_SESSION', session);
  }

  const { data } = clientFor(id).auth.onAuthStateChange((event, session) => {
    if (isClosed) return;
    eventCount++;
    // Offline with an expired token, the client reports no session, although the user is still signed in.
    if (event === 'INITIAL_SESSION' && !session) void announceStoredSession({ evenIfNone: true });
    else listener(event, session);
  });

  // Offline, the client first tries for half a minute to renew an expired token, too long for a splash screen.
  const timeout = setTimeout(() => {
    if (eventCount === 0) void announceStoredSession({ evenIfNone: false });
  }, FIRST_EVENT_TIMEOUT_MS);

  return () => {
    isClosed = true;
    clearTimeout(timeout);
    data.subscription.unsubscribe();
  };
}

/** Also returns an expired session. */
async function readPersistedSession(id: RegionId): Promise<AuthSession | null> {
  const stored = parseJson(await readStoredSession(sessionStorageKey(id)));
  return isSession(stored) ? stored : null;
}
