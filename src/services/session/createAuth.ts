import { replaceEqualDeep } from '@tanstack/react-query';
import { createStore } from '../createStore';
import { queryClient } from '../queryClient';
import { withRequestDeadline } from '../requests';
import { onActiveAuthStateChange } from './authEvents';
import { keepSessionFresh } from './keepSessionFresh';
import { type AuthSession, refreshSession, type SignOutScope, setCachedSession, signOut } from './session';
import { getActiveRegionId, getActiveRegionIdSync, setActiveRegion } from './supabase';
import { noteSignedInUser } from './userChange';
import { wipeQueryCache } from './wipeQueryCache';

export type AuthHooks = {
  /** Called while the token still works. A failure doesn't stop the sign-out. */
  beforeSignOut: (accessToken: string) => Promise<void>;
};

/** Who is signed in, as the screens see it. */
export function createAuth({ beforeSignOut }: AuthHooks) {
  /** Undefined until the first auth event. */
  const session = createStore<AuthSession | null | undefined>(undefined);

  function publish(next: AuthSession | null) {
    setCachedSession(next);
    if (next?.user.id !== session.snapshot()?.user.id) wipeQueryCache();
    noteSignedInUser(next?.user.id ?? null);
    // The same session, announced again, wakes nobody.
    session.set((current) => replaceEqualDeep(current, next));
  }

  async function signOutOf(scope: SignOutScope) {
    const accessToken = session.snapshot()?.access_token;
    if (accessToken) {
      await withRequestDeadline(() => beforeSignOut(accessToken)).catch((error) =>
        console.warn('[AuthProvider] Push device deregistration failed:', error),
      );
    }
    await signOut(scope);
    publish(null);
  }

  return {
    session,

    start() {
      let stopEvents = () => {};
      let isStopped = false;
      const stopRenewing = keepSessionFresh(session, publish);
      void restoreRegion().then(() => {
        if (isStopped) return;
        stopEvents = onActiveAuthStateChange((event, next) => {
          publish(next);
          if (event === 'SIGNED_IN') void queryClient.invalidateQueries();
        });
      });
      return () => {
        isStopped = true;
        stopEvents();
        stopRenewing();
      };
    },

    signOut: () => signOutOf('global'),
    signOutCurrentDevice: () => signOutOf('local'),
    refreshAuth: async () => publish(await refreshSession()),
  };
}

async function restoreRegion() {
  try {
    const id = await getActiveRegionId();
    if (id !== getActiveRegionIdSync()) await setActiveRegion(id);
  } catch (error) {
    console.warn('Error restoring active region:', error);
  }
}
