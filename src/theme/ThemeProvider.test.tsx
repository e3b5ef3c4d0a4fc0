/*
 * Runs the real theme provider against the local service and checks what it shows, stores and
 * sends. A wrapper around `fetch` counts profile reads, records the bodies of changes, and lets a
 * test delay or fail requests. The signed-in user comes from a store that the wrapper component
 * reads, so accounts can change while the app stays mounted. The session is set separately, which
 * lets a test make the two disagree.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { AppState } from 'react-native';
import { createStore, useStore } from '@/services/createStore';
import { secureStore } from '@/services/device/storage/secureStore';
import { queryClient } from '@/services/queryClient';
import { setCachedSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { settings } from '@/services/settings';
import { DataAround } from '@/testing/renderUi';
import { appearanceStorageKey } from './appearance';
import { ThemeProvider, useTheme } from './ThemeProvider';

type TestUser = { id: string; email: string; password: string };

const signedIn = createStore<TestUser | null>(null);

/**
 * Taken before the first spy is installed. The spy passes requests on to it, and `createUser` uses
 * it directly so that its request is neither recorded nor held up.
 */
const realFetch = globalThis.fetch;
let sent: unknown[];
/** Called before each request, which it can delay or fail. */
let network: (method: string) => unknown;
let profileReads: number;

beforeEach(() => {
  sent = [];
  network = () => {};
  profileReads = 0;
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (input, options) => {
    if (String(input).endsWith('/user/init')) profileReads += 1;
    if (options?.method === 'PATCH') sent.push(JSON.parse(String(options.body)));
    // Comes after the counting and recording, so `sent` and `profileReads` include attempts that
    // fail here and never reach the service.
    await network(options?.method ?? 'GET');
    return realFetch(input, options);
  });
});
afterEach(signOut);

async function createUser(profile = {}): Promise<TestUser> {
  const response = await realFetch(`${settings.webOrigin}/local/users`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ profile }),
  });
  return response.json();
}

/**
 * Changes only the session that requests use. The user whom the app shows stays the same until
 * `signedIn` changes.
 */
async function startSession(user: TestUser) {
  const { data } = await supabase.auth.signInWithPassword(user);
  setCachedSession(data.session);
}

async function signIn(user: TestUser) {
  // The session comes first, so that whatever reacts to the new user already finds it.
  await startSession(user);
  await act(async () => signedIn.set(user));
}

async function signOut() {
  await act(async () => signedIn.set(null));
  // Without this, the next user could start with the cached profile of the previous one. Stored
  // choices remain.
  queryClient.clear();
}

async function startApp() {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <DataAround user={useStore(signedIn)}>
      <ThemeProvider>{children}</ThemeProvider>
    </DataAround>
  );
  const app = renderHook(useTheme, { wrapper });
  await waitFor(() => expect(app.result.current.isLoading).toBe(false));
  // `theme` reads the current result at each call, because a value taken once would be out of date
  // after the next render.
  return { theme: () => app.result.current, close: app.unmount };
}

/** Once the profile has arrived, the app has applied its appearance. */
const untilProfileOf = ({ email }: TestUser) =>
  waitFor(() => expect(queryClient.getQueryData(['user', 'init'])).toMatchObject({ profile: { email } }));

const comeToForeground = () =>
  act(async () => {
    // Calls the listeners directly, since React Native's test setup mocks `AppState`. The recorded
    // calls also include listeners of an app that the test has already closed.
    for (const [, listener] of jest.mocked(AppState.addEventListener).mock.calls) listener('active');
  });

async function colorInProfile({ id }: TestUser) {
  const { data } = await supabase.from('profiles').select('color_theme').eq('id', id).single();
  return data?.color_theme;
}

/**
 * Returns null if nothing is stored for this user; a null id stands for the signed-out device.
 */
async function stored(userId: string | null) {
  return JSON.parse((await secureStore.getItem(appearanceStorageKey(userId))) ?? 'null');
}

test('the choices of a signed-out user apply to the device and aren’t sent', async () => {
  const { theme } = await startApp();
  expect(theme()).toMatchObject({ themeName: 'ember', colorModePreference: 'system', fontScale: 1 });

  await act(() => theme().setFontSize('large'));

  expect(theme().fontScale).toBe(1.1);
  expect(await stored(null)).toMatchObject({ values: { font_size: 'large' }, pending: {} });
  expect(sent).toEqual([]);
});

test('a choice made offline survives a restart, is sent to the profile later, and applies until then', async () => {
  const user = await createUser({ color_theme: 'midnight' });
  await signIn(user);
  const first = await startApp();
  await waitFor(() => expect(first.theme().themeName).toBe('midnight'));

  network = () => Promise.reject(new TypeError('Network request failed'));
  await act(() => first.theme().setTheme('sage'));
  expect(first.theme().themeName).toBe('sage');
  first.close();
  // Closing the app leaves the query cache in memory. Clearing it makes the second start read the
  // profile again, as after a real restart.
  queryClient.clear();

  // The service responds again, but accepts no changes.
  network = (method) => method === 'PATCH' && Promise.reject(new TypeError('Network request failed'));
  const second = await startApp();
  await waitFor(() => expect(queryClient.getQueryData(['user', 'init'])).toBeTruthy());
  // The profile that has just arrived still says midnight, so sage can only come from the choice
  // that was kept.
  expect(second.theme().themeName).toBe('sage');

  network = () => {};
  // Returning to the foreground makes the app send the waiting choice again.
  await comeToForeground();
  await waitFor(async () => expect((await stored(user.id)).pending).toEqual({}));
  expect(await colorInProfile(user)).toBe('sage');
  expect(second.theme().themeName).toBe('sage');
});

test('changing a choice and changing it back sends both', async () => {
  const user = await createUser({ color_theme: 'gold' });
  await signIn(user);
  const { theme } = await startApp();
  await waitFor(() => expect(theme().themeName).toBe('gold'));

  // While the first choice is being sent, the user makes a second one, and the profile is read.
  let arrive = () => {};
  // Only changes are held; reads pass at once, so the profile can arrive while the first change is
  // still on its way.
  network = (method) => method === 'PATCH' && new Promise<void>((resolve) => (arrive = resolve));
  await act(async () => void theme().setTheme('sage'));
  await waitFor(() => expect(sent).toHaveLength(1));
  await act(async () => void theme().setTheme('gold'));
  // The service still has gold here, which equals the second choice. If the app took that as proof
  // that nothing is left to send, the held sage would arrive last and stay in the profile.
  await act(() => queryClient.refetchQueries({ queryKey: ['user', 'init'] }));
  // Must come before `arrive`, or the second change would be held too.
  network = () => {};
  await act(async () => arrive());

  await waitFor(async () => expect((await stored(user.id)).pending).toEqual({}));
  expect(sent).toEqual([{ color_theme: 'sage' }, { color_theme: 'gold' }]);
  expect(await colorInProfile(user)).toBe('gold');
  expect(theme().themeName).toBe('gold');
});

test('after a failed change, the start-up data is fetched again if the change has cancelled that', async () => {
  const user = await createUser();
  await signIn(user);
  const { theme } = await startApp();
  await untilProfileOf(user);
  let answer = () => {};
  network = (method) =>
    method === 'PATCH'
      ? Promise.reject(new Error('cut'))
      : new Promise<void>((resolve) => (answer = resolve));

  void queryClient.refetchQueries({ queryKey: ['user', 'init'] });
  await act(() => theme().setTheme('sage'));

  // The start makes the first read, the refetch above the second, which is held, and the failed
  // change the third.
  await waitFor(() => expect(profileReads).toBe(3));
  // Releases the last held read, so that it doesn't stay open after the test.
  await act(async () => answer());
});

test('each account has its own appearance, and the first that signs in takes over the older choices', async () => {
  // An earlier test's account may already be noted as the owner, and then the first user here
  // couldn't take over the older choices.
  await secureStore.deleteItem('marrowtide_appearance_v3_owner');
  await secureStore.setItem('marrowtide_theme_v2', 'sage');
  await secureStore.setItem('marrowtide_color_mode', 'dark');
  // Profiles without an appearance leave the device's choices unchanged.
  const silent = { color_theme: '', appearance_mode: '' };
  const [first, second] = [await createUser(silent), await createUser(silent)];
  await signIn(first);
  const { theme } = await startApp();
  expect(theme()).toMatchObject({ themeName: 'sage', colorMode: 'dark' });
  expect(sent).toEqual([]);

  await signIn(second);
  // The older choices already belong to the first account, so the second starts with the defaults.
  await waitFor(() => expect(theme()).toMatchObject({ themeName: 'ember', colorModePreference: 'system' }));
  expect(await secureStore.getItem('marrowtide_appearance_v3_owner')).toBe(first.id);
});

test('a choice isn’t sent with the session of another account, and that account’s profile doesn’t change it', async () => {
  const [ada, bob] = [await createUser(), await createUser({ color_theme: 'midnight' })];
  await signIn(ada);
  const { theme } = await startApp();
  await untilProfileOf(ada);
  // The app still shows the first account, but its requests now carry the other one's session.
  await startSession(bob);

  await act(() => theme().setTheme('sage'));
  await comeToForeground();

  await untilProfileOf(bob);
  expect(sent).toEqual([]);
  // The profile that arrived says midnight, but it belongs to the other account.
  expect(theme().themeName).toBe('sage');
});

test('useTheme throws outside the provider', () => {
  // React logs errors thrown while rendering, which would clutter the test's output.
  jest.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => renderHook(useTheme)).toThrow('useTheme must be used within a ThemeProvider');
});
