/*
 * Connects the store from `createAuth` to React. A change of session renders the provider again,
 * which updates the route guard and hands the new state to `useAuth`. `createAuth` does the
 * signing out and renewing.
 */
import { type ReactNode, use, useEffect, useState } from 'react';
import { useStore } from '../createStore';
import { queryClient } from '../queryClient';
import { AuthContext, type AuthState } from './AuthContext';
import { type AuthHooks, createAuth } from './createAuth';
import { useRouteGuard } from './useRouteGuard';

export function AuthProvider({ children, ...hooks }: AuthHooks & { children: ReactNode }) {
  // Created once, so hooks passed in later renders are ignored.
  const [auth] = useState(() => createAuth(hooks));
  const session = useStore(auth.session);
  const userId = session?.user.id;
  useEffect(() => auth.start(), [auth]);
  // Stays undefined while loading, so that the guard can tell "not known yet" from "signed out".
  const isSignedIn = session === undefined ? undefined : session !== null;
  useRouteGuard(isSignedIn);

  // A change of user clears the cache. Once the screens have rendered for the new user, this loads what they still use.
  useEffect(() => {
    // A query whose first load is already running keeps that load instead of starting another.
    void queryClient.refetchQueries(
      { type: 'active', predicate: ({ state }) => state.data === undefined },
      { cancelRefetch: false },
    );
  }, [userId]);

  const state: AuthState = {
    user: session?.user ?? null,
    session: session ?? null,
    isLoading: session === undefined,
    isAuthenticated: Boolean(session),
    signOut: auth.signOut,
    signOutCurrentDevice: auth.signOutCurrentDevice,
    refreshAuth: auth.refreshAuth,
  };
  return <AuthContext value={state}>{children}</AuthContext>;
}

export function useAuth(): AuthState {
  const state = use(AuthContext);
  if (!state) throw new Error('useAuth must be used within an AuthProvider');
  return state;
}
