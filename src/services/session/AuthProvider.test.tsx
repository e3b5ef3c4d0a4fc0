/*
 * Runs the provider, router and query cache together against a local service, with new users for
 * the tests that need one. A test that signs in before `startApp` has that session restored at the
 * start. `Screens` copies the latest `useAuth` state to `auth`, while `mounts` and `shown` record
 * what was rendered, so the tests can check order and absence as well as the final screen.
 */
import { useQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter, screen } from 'expo-router/testing-library';
import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { registerHost } from '../alerts';
import { QueryProvider } from '../QueryProvider';
import { queryClient } from '../queryClient';
import { settings } from '../settings';
import { AuthProvider, useAuth } from './AuthProvider';
import { getCurrentSession, getCurrentUser } from './session';
import { supabase } from './supabase';

type TestUser = { id: string; email: string; password: string };

async function createUser(): Promise<TestUser> {
  const response = await fetch(`${settings.webOrigin}/local/users`, { method: 'POST' });
  return response.json();
}

const signIn = (user: TestUser) => act(() => supabase.auth.signInWithPassword(user));

const mounts: string[] = [];
function Screen({ name }: { name: string }) {
  useEffect(() => {
    mounts.push(name);
  }, [name]);
  return <Text>{name}</Text>;
}

/** The texts that `Home` has shown. */
const shown: string[] = [];
/**
 * A gate that a test can hold shut. The query awaits it after reading the email, so a late result
 * still names the user who was signed in when it began.
 */
let response = Promise.resolve();
function Home() {
  const { data = 'nobody' } = useQuery({
    queryKey: ['whoever is signed in'],
    queryFn: async () => {
      const email = (await getCurrentSession())?.user.email ?? 'signed out';
      await response;
      return email;
    },
  });
  shown.push(data);
  return <Text>{data}</Text>;
}

let auth: ReturnType<typeof useAuth>;
const beforeSignOut = jest.fn(async (_accessToken: string) => {});

/** Like the real root layout, this shows the navigator only once the fonts are loaded. */
let finishFonts: () => void;
function Screens() {
  const state = useAuth();
  const [areFontsReady, setFontsReady] = useState(false);
  useEffect(() => {
    auth = state;
  }, [state]);
  // Runs once per mount, so a second 'providers' in `mounts` would mean that everything below the
  // providers was built again.
  useEffect(() => {
    mounts.push('providers');
    finishFonts = () => setFontsReady(true);
  }, []);
  return areFontsReady && <Stack />;
}

async function startApp() {
  mounts.length = 0;
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  renderRouter({
    _layout: () => (
      <QueryProvider>
        <AuthProvider beforeSignOut={beforeSignOut}>
          <Screens />
        </AuthProvider>
      </QueryProvider>
    ),
    index: Home,
    notifications: () => <Screen name="notifications" />,
    '(auth)/login': () => <Screen name="login" />,
  });
  jest.useRealTimers();
  await waitFor(() => expect(auth.isLoading).toBe(false));
  // By now the session is known but there is no navigator yet, so a redirect to the login screen
  // has to wait for it.
  act(finishFonts);
}

test('a signed-out user is sent to the login screen once the navigator is there', async () => {
  await startApp();
  await screen.findByText('login');
  expect(mounts).toEqual(['providers', 'login']);
});

test('a change of account leaves nothing of the first user on the screen', async () => {
  const [first, second] = await Promise.all([createUser(), createUser()]);
  await supabase.auth.signInWithPassword(first);
  await startApp();
  await screen.findByText(first.email);

  // The response for the first user is still on its way when the second one signs in.
  let release = () => {};
  response = new Promise((resolve) => {
    release = resolve;
  });
  // Starts a refetch as the first user, which then hangs on `response`.
  void queryClient.invalidateQueries();
  await signIn(second);
  // Renders up to here may rightly show the first email. Only those after the change count.
  shown.length = 0;
  await act(async () => release());
  await screen.findByText(second.email);
  expect(shown).not.toContain(first.email);
});

test('a sign-out ends on the login screen, even if the push service never responds', async () => {
  await supabase.auth.signInWithPassword(await createUser());
  await startApp();
  act(() => router.push('/notifications'));
  beforeSignOut.mockReturnValueOnce(new Promise(() => {}));
  // Read now, because the sign-out empties `auth.session`.
  const token = auth.session?.access_token;

  // The 15-second limit on `beforeSignOut` can be skipped only if its timer is a fake one, so this
  // comes before `signOut`. The promise is awaited later, as it can't settle until the time has
  // advanced.
  jest.useFakeTimers();
  const signedOut = auth.signOut();
  await act(() => jest.advanceTimersByTimeAsync(15_000));
  jest.useRealTimers();
  await act(() => signedOut);
  expect(beforeSignOut).toHaveBeenCalledWith(token);
  await screen.findByText('login');
  // `Home` records nothing in `mounts`. A second 'notifications' would mean that the screen was
  // built again during the sign-out.
  expect(mounts).toEqual(['providers', 'notifications', 'login']);
  // The next user finds none of the screens that were open.
  expect(router.canGoBack()).toBe(false);
  expect(auth).toMatchObject({ user: null, session: null, isAuthenticated: false });
});

test('a user who was signed out on another device sees an alert, even if the app learns it by loading the user', async () => {
  await supabase.auth.signInWithPassword(await createUser());
  await startApp();
  const alert = jest.fn();
  registerHost(alert);
  await supabase.auth.admin.signOut(auth.session?.access_token ?? '', 'global');
  // The client still holds its session. Loading the user is refused with a 403, `reportSessionEnd`
  // emits, and `publish` shows the alert once the session becomes null.
  await act(() => getCurrentUser());
  await screen.findByText('login');
  expect(alert).toHaveBeenCalledWith(expect.objectContaining({ title: 'You were signed out' }));
});

test('useAuth fails outside the provider', () => {
  // React logs errors that are thrown while rendering.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderHook(useAuth)).toThrow('useAuth must be used within an AuthProvider');
});
