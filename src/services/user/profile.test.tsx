/*
 * Renders the profile query and its mutation in one hook and checks them against a prepared
 * service. A test signs in a new user, queues faults for that user's id, and only then opens the
 * hook, as the query starts on mounting. Results are read from the hook or straight from the
 * shared query client, which is emptied after each test so that no profile is carried over.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { QueryProvider } from '../QueryProvider';
import { queryClient } from '../queryClient';
import { queryKeys } from '../queryKeys';
import { type ProfileChanges, updateProfile, useProfile, useUpdateProfile } from './profile';
import { fetchUserInit } from './userInit';

beforeAll(prepareQueries);
afterEach(() => queryClient.clear());

/**
 * The returned `result` changes with each render, so tests must read `screen.current` again
 * instead of keeping its value.
 */
const openProfile = () =>
  renderHook(() => ({ profile: useProfile(), update: useUpdateProfile() }), { wrapper: QueryProvider })
    .result;

test('the account fills the gaps of the profile, and a refused token is renewed', async () => {
  const user = await signInNewUser({
    name: 'Ada Lovelace',
    profile: { display_name: '', color_theme: '', has_seen_voice_picker: true },
  });
  await prepareService('/local/faults', { for: user.id, path: '/api/user/profile', status: 401 });
  const screen = openProfile();
  await waitFor(() => expect(screen.current.profile.data).toBeDefined());
  expect(screen.current.profile.failureCount).toBe(0);
  // The prepared name and theme count as missing: the name comes from the account, the theme from
  // the default 'ember'.
  expect(screen.current.profile.data).toMatchObject({
    id: user.id,
    email: user.email,
    display_name: 'Ada Lovelace',
    color_theme: 'ember',
    preferred_language: 'en',
    has_seen_voice_picker: true,
  });
});

test('if the renewed token is refused as well, the profile can’t be loaded', async () => {
  const user = await signInNewUser();
  // A single refusal is survived, as the test above shows, so the fault has to outlast the renewal
  // of the token.
  await prepareService('/local/faults', { for: user.id, path: '/api/user/profile', status: 401, times: 4 });
  const screen = openProfile();
  await waitFor(() => expect(screen.current.profile.error?.message).toBe('Failed to load profile'));
});

const PATCH_API = 'PATCH /api/user/profile';
const PATCH_TABLE = 'PATCH /backend/sg/rest/v1/profiles';

test.each<[ProfileChanges, string[], ProfileChanges]>([
  [{ preferred_language: 'hi' }, [PATCH_API], { preferred_language: 'hi' }],
  [{ display_name: 'Grace' }, [PATCH_TABLE], { display_name: 'Grace' }],
  [
    { preferred_language: 'ne', display_name: 'Grace' },
    [PATCH_API, PATCH_TABLE],
    { preferred_language: 'ne' },
  ],
])(
  'the change %j is sent to the right address, and shows at once',
  async (changes, expectedWrites, shownAtOnce) => {
    await signInNewUser({ profile: { display_name: 'Ada' } });
    const screen = openProfile();
    await waitFor(() => expect(screen.current.profile.data).toBeDefined());

    // The spy starts after the profile has loaded, so it records only what the change causes. The
    // requests still go out.
    const send = jest.spyOn(globalThis, 'fetch');
    await act(() => screen.current.update.mutateAsync(changes));
    // The reload that follows a change also uses `fetch`, so only PATCH requests are kept.
    // `pathname` drops the query, which for the table holds the filter by user.
    const writes = send.mock.calls
      .filter(([, options]) => options?.method === 'PATCH')
      .map(([url, options]) => `${options?.method} ${new URL(String(url)).pathname}`);
    send.mockRestore();

    expect(writes).toEqual(expectedWrites);
    // `updateProfile` doesn't wait for the reload, so this looks at the values it has merged into
    // the cache itself.
    expect(queryClient.getQueryData(queryKeys.profile)).toMatchObject(shownAtOnce);
    // The mark goes away when the reload succeeds, so the next check sees what the service has
    // stored.
    await waitFor(() => expect(queryClient.getQueryState(queryKeys.profile)?.isInvalidated).toBe(false));
    expect(queryClient.getQueryData(queryKeys.profile)).toMatchObject(changes);
  },
);

test('the next call has the new voice, even if the service still sends the old start-up data', async () => {
  await signInNewUser({ readsLag: 5000 });
  const readStartUpData = () =>
    queryClient.fetchQuery({ queryKey: queryKeys.userInit, queryFn: () => fetchUserInit() });
  // Fills the cache first, because `updateProfile` corrects the start-up data only if there
  // already is a copy.
  await readStartUpData();
  await updateProfile({ gemini_live_voice: 'Kore' });
  expect(await readStartUpData()).toMatchObject({ profile: { gemini_live_voice: 'Kore' } });
});

test('a refused language shows the service’s message, or the app’s own if there is none', async () => {
  const user = await signInNewUser();
  const screen = openProfile();
  const fault = { for: user.id, method: 'PATCH', path: '/api/user/profile', status: 400 };

  // A message of blanks counts as none, so the second round expects the app's fallback.
  for (const [message, shown] of [
    ['Not yet', 'Not yet'],
    [' ', 'Failed to update language'],
  ]) {
    await prepareService('/local/faults', { ...fault, message });
    // `catch` turns the rejection into a value, so that `act` completes and the message can be
    // compared.
    const failure = await act(() =>
      screen.current.update.mutateAsync({ preferred_language: 'hi' }).catch((error) => error),
    );
    expect(failure.message).toBe(shown);
  }
});
