/*
 * Renders elements and hooks for tests inside the app's real providers, with only the
 * authentication state made up. Both helpers build on `DataAround`, which supplies that state and
 * the query cache. `renderUi` adds the layout, theme, language and overlay providers around the
 * element.
 */
import type { User } from '@supabase/supabase-js';
import { act, render, renderHook } from '@testing-library/react-native';
import type { PropsWithChildren, ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { LocalizationProvider } from '@/i18n/LocalizationProvider';
import { QueryProvider } from '@/services/QueryProvider';
import { AuthContext, type AuthState } from '@/services/session/AuthContext';
import { ThemeProvider } from '@/theme/ThemeProvider';
import { RouteWindow } from '@/ui/overlay/AppWindow';
import { PortalHost } from '@/ui/overlay/Portal';

/**
 * Given to the safe area provider as its first metrics. Without them it would wait for a native
 * measurement before rendering its children, and none arrives in a test.
 */
const PHONE = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 47, right: 0, bottom: 34, left: 0 },
};

/** The signed-in user, usually from `signInNewUser`. Without a `user`, nobody is signed in. */
type SignedInUser = { user?: Partial<User> | null; auth?: Partial<AuthState> };

/** Renders the element inside the providers that most screens need. */
export async function renderUi(element: ReactElement, signedIn: SignedInUser = {}) {
  const wrapper = ({ children }: PropsWithChildren) => (
    <DataAround {...signedIn}>
      <SafeAreaProvider initialMetrics={PHONE}>
        <ThemeProvider>
          <LocalizationProvider>
            <RouteWindow>
              <PortalHost>{children}</PortalHost>
            </RouteWindow>
          </LocalizationProvider>
        </ThemeProvider>
      </SafeAreaProvider>
    </DataAround>
  );
  // The wrapper is passed as an option, so a later `rerender` of the result keeps the same
  // providers.
  const result = render(element, { wrapper });
  // Waits until the user's theme has been read from the device.
  await act(async () => {});
  return result;
}

/** Runs a hook that needs the user and the query cache. */
export const renderDataHook = <Result, Props>(
  hook: (props: Props) => Result,
  { initialProps, ...signedIn }: SignedInUser & { initialProps?: Props } = {},
) =>
  renderHook(hook, {
    initialProps,
    wrapper: ({ children }) => <DataAround {...signedIn}>{children}</DataAround>,
  });

/**
 * A missing `user` becomes null, so `isAuthenticated` is false by default.
 */
export function DataAround({ user = null, auth, children }: PropsWithChildren<SignedInUser>) {
  // `auth` is spread last and so wins over the values above it. `isAuthenticated` follows the
  // `user` property alone: a user given only inside `auth` doesn't set it.
  const state: AuthState = {
    user: user as User | null,
    session: null,
    isLoading: false,
    isAuthenticated: user !== null,
    signOut: notProvided,
    signOutCurrentDevice: notProvided,
    refreshAuth: notProvided,
    ...auth,
  };
  return (
    <AuthContext value={state}>
      <QueryProvider>{children}</QueryProvider>
    </AuthContext>
  );
}

/**
 * Rejects with a hint, so a test that reaches one of these functions unprepared learns what to
 * pass.
 */
const notProvided = () => Promise.reject(new Error('Give this to the render helper, in `auth`.'));
