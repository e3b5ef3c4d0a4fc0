import { replaceEqualDeep } from '@tanstack/react-query';
import { currentIosUiText } from '@/i18n/uiText';
import { serviceTexts } from '@/services/serviceTexts.copy';
import { showAlert } from '../alerts';
import { createStore } from '../createStore';
import { queryClient } from '../queryClient';
import { withRequestDeadline } from '../requests';
import { unsentWorkOfUser } from '../unsentWork';
import { onActiveAuthStateChange } from './authEvents';
import { keepSessionFresh } from './keepSessionFresh';
import { finishInterruptedSignOut, isSigningOut, whileSigningOut } from './pendingSignOut';
import { type AuthSession, refreshSession, type SignOutScope, setCachedSession, signOut } from './session';
import {
  followRegionOfOtherTabs,
  getActiveRegionId,
  getActiveRegionIdSync,
  setActiveRegion,
} from './supabase';
import { noteSignedInUser, sessionEndings } from './userChange';
import { wipeQueryCache } from './wipeQueryCache';

export type AuthHooks = {
  /** Called before the token is revoked. The sign-out goes on if this fails. */
  beforeSignOut: (accessToken: string) => Promise<void>;
};

/** Keeps track of who is signed in, for the screens. */
export function createAuth({ beforeSignOut }: AuthHooks) {
  /** Undefined until the first auth event. */
  const session = createStore<AuthSession | null | undefined>(undefined);

  /** Whether the service has ended the session. The user is then signed out, at the latest when the token expires. */
  let isRenewalRefused = false;

  function publish(next: AuthSession | null) {
    // The user hasn't asked for this sign-out.
    if (isRenewalRefused && !next && session.snapshot() && !isSigningOut.snapshot()) alertSignedOut();
    isRenewalRefused = false;
    setCachedSession(next);
    if (next?.user.id !== session.snapshot()?.user.id) wipeQueryCache();
    noteSignedInUser(next?.user.id ?? null);
    // Keeps the old object for an equal session, so that no screen renders again.
    session.set((current) => replaceEqualDeep(current, next));
  }

  async function signOutOf(scope: SignOutScope) {
    const isRevoked = await whileSigningOut(scope, async () => {
      const accessToken = session.snapshot()?.access_token;
      if (accessToken) {
        await withRequestDeadline(() => beforeSignOut(accessToken)).catch((error) =>
          console.warn('[AuthProvider] Push device deregistration failed:', error),
        );
      }
      return signOut(scope);
    });
    publish(null);
    if (!isRevoked && scope === 'global') warnThatOthersStaySignedIn();
  }

  return {
    session,

    start() {
      let stopEvents = () => {};
      let isStopped = false;
      const stopRenewing = keepSessionFresh(session, publish);
      const stopFollowingTabs = followRegionOfOtherTabs();
      const stopListeningToEndings = sessionEndings.on(() => {
        isRenewalRefused = true;
      });
      async function restore() {
        await restoreRegion();
        await finishInterruptedSignOut(warnThatOthersStaySignedIn).catch((error) =>
          console.warn('[AuthProvider] Could not finish the last sign-out:', error),
        );
      }
      void restore().then(() => {
        if (isStopped) return;
        stopEvents = onActiveAuthStateChange((event, next) => {
          const previous = session.snapshot();
          publish(next);
          // In browsers, the client also announces a sign-in at the start and whenever the page becomes visible.
          const isOtherUser = previous !== undefined && previous?.user.id !== next?.user.id;
          if (event === 'SIGNED_IN' && isOtherUser) void queryClient.invalidateQueries();
          // These queries may have failed because of the old token.
          if (event === 'TOKEN_REFRESHED')
            void queryClient.refetchQueries({
              type: 'active',
              predicate: ({ state }) => state.status === 'error',
            });
        });
      });
      return () => {
        isStopped = true;
        stopEvents();
        stopRenewing();
        stopFollowingTabs();
        stopListeningToEndings();
      };
    },

    signOut: () => signOutOf('global'),
    signOutCurrentDevice: () => signOutOf('local'),
    refreshAuth: async () => publish(await refreshSession()),
  };
}

/** Needs the user's unsent forms, so it must be called before `noteSignedInUser`. */
const alertSignedOut = () =>
  showAlert(
    currentIosUiText(serviceTexts, 'You were signed out'),
    currentIosUiText(
      serviceTexts,
      unsentWorkOfUser().some(({ kind }) => kind === 'form')
        ? 'Please sign in again. What you were writing waits here.'
        : 'Please sign in again.',
    ),
    undefined,
    { isUnexpected: true },
  );

const warnThatOthersStaySignedIn = () =>
  showAlert(
    currentIosUiText(serviceTexts, 'Signed out on this device'),
    currentIosUiText(
      serviceTexts,
      'The service couldn’t be reached, so other devices may still be signed in.',
    ),
    undefined,
    { isUnexpected: true },
  );

async function restoreRegion() {
  try {
    const id = await getActiveRegionId();
    if (id !== getActiveRegionIdSync()) await setActiveRegion(id);
  } catch (error) {
    console.warn('Error restoring active region:', error);
  }
}
