/*
 * Runs the session code against a local service under `settings.webOrigin`, with mocks for the
 * device's storage, other tabs, crash reports and reachability. A test usually loads the app,
 * creates a user through the service and signs in. It then provokes a failure, either by ordering
 * a fault from the service or by replacing `fetch`, and checks the session, the announced events
 * and what the device still stores. Modules are loaded anew at each start while the mocked storage
 * stays, so a second start in one test acts as a restart. Tests with fake timers must advance
 * them, or the awaited requests never settle.
 */
import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import { waitFor } from '@testing-library/react-native';
import { settings } from '../settings';

/**
 * Both mocked stores write here, so a size of 0 proves that neither a session nor a region is
 * left. Jest moves `jest.mock` calls to the top of the file and lets their factories use only
 * outer variables whose names begin with "mock".
 */
const mockDevice = new Map<string, string>();
const mockStore = {
  // With undefined, `probeSecureStore` has to make its trial read, which finds nothing here and so
  // counts as success.
  isAvailable: () => undefined,
  getItem: async (key: string) => mockDevice.get(key) ?? null,
  setItem: async (key: string, value: string) => void mockDevice.set(key, value),
  deleteItem: async (key: string) => void mockDevice.delete(key),
  removeItem: async (key: string) => void mockDevice.delete(key),
};
jest.mock('../device/storage/secureStore', () => ({ secureStore: mockStore }));
jest.mock('../device/storage/keyValueStore', () => ({ keyValueStore: mockStore }));
const mockOnChangeInOtherTab = jest.fn();
jest.mock('../device/storage/otherTabs', () => ({ onChangeInOtherTab: mockOnChangeInOtherTab }));
const mockReport = jest.fn();
jest.mock('../device/system/crashReporter', () => ({ crashReporter: { captureMessage: mockReport } }));

jest.mock('../device/network/reachability', () => require('@/testing/testReachability'));

/** Each client checks every 30 seconds whether to renew its session, and could store it during a later test. */
const mockClients: SupabaseClient[] = [];
// Creates real clients and only collects them for `afterEach`. The factory runs again after every
// `jest.resetModules`, but `mockClients` remains the same array.
jest.mock('./createRegionClient', () => {
  const { createRegionClient }: typeof import('./createRegionClient') =
    jest.requireActual('./createRegionClient');
  return {
    createRegionClient(...region: Parameters<typeof createRegionClient>) {
      const client = createRegionClient(...region);
      mockClients.push(client);
      return client;
    },
  };
});

/** Loads the app as a new process would. What the device has stored stays. */
function startApp() {
  // New module instances have an empty session cache, no clients and the default region. A module
  // that a test requires later comes from the same registry, so it shares its state with the app
  // that was started last.
  jest.resetModules();
  const session: typeof import('./session') = require('./session');
  const regions: typeof import('./supabase') = require('./supabase');
  const events: typeof import('./authEvents') = require('./authEvents');
  return { ...session, ...regions, ...events };
}

/**
 * Uses whatever `fetch` is installed at the moment, so users and faults must be created before a
 * test goes offline.
 */
async function callService(path: string, body: object = {}) {
  const response = await fetch(settings.webOrigin + path, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  return response.json();
}

/** Creates a user and signs them in on this device. */
async function signIn(app: ReturnType<typeof startApp>, options: object = {}) {
  const user: { id: string; email: string; password: string } = await callService('/local/users', options);
  const { data, error } = await app.supabase.auth.signInWithPassword(user);
  if (error) throw error;
  return data.session;
}

/**
 * The path belongs to the region "sg", so renewals in another region aren't affected.
 */
const answerNextRenewal = (user: string, answer: object) =>
  callService('/local/faults', { for: user, path: '/backend/sg/auth/v1/token', ...answer });

const realFetch = globalThis.fetch;
/**
 * Also installs fake timers, so that retries and deadlines pass without real waiting. From here
 * on, a test has to advance the time before it awaits a request that retries.
 */
function goOffline() {
  globalThis.fetch = async () => {
    throw new TypeError('Network request failed');
  };
  jest.useFakeTimers();
}

beforeEach(() => {
  mockDevice.clear();
  mockReport.mockClear();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  jest.spyOn(console, 'error').mockImplementation(() => {});
});

afterEach(async () => {
  // `splice(0)` empties the shared list while returning its clients, so the next test doesn't stop
  // them a second time.
  for (const { auth } of mockClients.splice(0)) await auth.stopAutoRefresh();
  globalThis.fetch = realFetch;
  jest.useRealTimers();
});

test('a token that the table API refuses is renewed, and the request is sent again', async () => {
  const app = startApp();
  const session = await signIn(app);
  await callService('/local/faults', {
    for: session?.user.id,
    path: '/backend/sg/rest/v1/chats',
    expireToken: true,
  });
  // The caller sees an ordinary empty result, not the refusal. Only the changed token below shows
  // that there was a renewal in between.
  expect(await app.supabase.from('chats').select()).toMatchObject({ data: [], error: null });
  expect((await app.getCurrentSession())?.access_token).not.toBe(session?.access_token);
});

test('the user is loaded with a renewed token if the old one is refused', async () => {
  const app = startApp();
  const session = await signIn(app);
  await callService('/local/faults', {
    for: session?.user.id,
    path: '/backend/sg/auth/v1/user',
    expireToken: true,
  });
  // `getCurrentUser` gets a refusal first, then calls `refreshSession` and asks a second time.
  // Without the second request, the user would be null here.
  expect((await app.getCurrentUser())?.id).toBe(session?.user.id);
});

test.each([-2, 2])('a device clock %i hours off renews no token before its time', async (hours) => {
  const app = startApp();
  // Keeps the real function, because the mock below would otherwise call itself.
  const now = Date.now;
  const clock = jest.spyOn(Date, 'now').mockImplementation(() => now() + hours * 3600_000);
  const { access_token } = await signIn(app);
  const { serviceTime }: typeof import('./serviceClock') = require('./serviceClock');
  expect((await app.getCurrentSession())?.access_token).toBe(access_token);
  // With the device 2 hours behind, `expires_at` is 7200 seconds less than the token's own expiry.
  // `serviceTime` adds that difference to the device's time and so arrives at the real time, give
  // or take the seconds that a request and rounding take.
  expect(Math.abs((await serviceTime()) - now())).toBeLessThan(5000);
  clock.mockRestore();
});

test('simultaneous callers share one request for the session when less than 30 seconds remain', async () => {
  const app = startApp();
  const session = await signIn(app);
  const read = jest.spyOn(app.clientFor('sg').auth, 'getSession');
  const withSecondsLeft = (seconds: number) => ({ ...session, expires_at: Date.now() / 1000 + seconds });

  // 31 seconds are more than the 30 that `isSessionFresh` demands, so the cached session is
  // returned without asking the client.
  app.setCachedSession(withSecondsLeft(31));
  expect((await app.getCurrentSession())?.access_token).toBe(session.access_token);
  expect(read).not.toHaveBeenCalled();

  // Exactly 30 seconds are not more than 30, so this session counts as expiring and has to be read
  // again.
  app.setCachedSession(withSecondsLeft(30));
  // All ten calls start before any of them can finish. The first one sets `cache.reading`, and the
  // other nine receive the same promise.
  const answers = await Promise.all(Array.from({ length: 10 }, app.getCurrentSession));
  // The answers have the expiry of the session that the client stored, not the made-up one from
  // the cache.
  expect(new Set(answers.map((answer) => answer?.expires_at))).toEqual(new Set([session.expires_at]));
  expect(read).toHaveBeenCalledTimes(1);

  // Null means that nobody is signed in, which is an answer in itself. Undefined would cause
  // another read, and the count would rise to 2.
  app.setCachedSession(null);
  expect(await app.getCurrentSession()).toBeNull();
  expect(read).toHaveBeenCalledTimes(1);
});

// The number is how many crash reports are expected. All four answers end the session, but only
// the first two count as a revoked refresh token. The second and fourth share a code, so there the
// message decides.
test.each([
  [{ status: 400, code: 'refresh_token_not_found' }, 1],
  [{ status: 400, code: 'validation_failed', message: 'Invalid Refresh Token' }, 1],
  [{ status: 400, code: 'session_not_found' }, 0],
  [{ status: 400, code: 'validation_failed', message: 'Refresh token is not valid' }, 0],
])('a refresh refused with %j signs the user out', async (answer, reports) => {
  const app = startApp();
  const { user } = await signIn(app);
  const events: string[] = [];
  const stop = app.onActiveAuthStateChange((event) => events.push(event));

  await answerNextRenewal(user.id, answer);
  expect(await app.refreshSession()).toBeNull();
  expect(await app.getCurrentSession()).toBeNull();
  expect(events.at(-1)).toBe('SIGNED_OUT');
  // `requestNewTokens` clears its cache and also ends the session in the client, so nothing is
  // left for the next start to find.
  expect(mockDevice.size).toBe(0);
  expect(mockReport).toHaveBeenCalledTimes(reports);
  stop();
});

test.each([
  ['limits the renewals of an address', { status: 429, code: 'over_request_rate_limit' }],
  ['is busy with another renewal', { status: 409, code: 'conflict' }],
  ['is behind a filter that refuses requests', { status: 403, code: 'FAULT' }],
  ['stops in the middle of a response', { status: 200, code: null }],
])('a session with an expired token survives a service that %s', async (_, { status, code }) => {
  const app = startApp();
  const { user } = await signIn(app);
  globalThis.fetch = async () =>
    code ? Response.json({ code }, { status }) : new Response(new ReadableStream(), { status });
  // Two hours ahead, the token has expired, so the client can't fall back on it.
  jest.useFakeTimers({ now: Date.now() + 2 * 3600_000 });
  // The expectation is attached before the time advances. Otherwise the promise would reject while
  // nobody handles it, and Jest could fail the test for that.
  const refresh = expect(app.refreshSession()).rejects.toThrow();
  await jest.advanceTimersByTimeAsync(60_000);
  await refresh;

  globalThis.fetch = realFetch;
  jest.useRealTimers();
  // `requestNewTokens` throws these errors before it changes the cache. Only an error that says
  // the session is missing may sign the user out.
  expect((await app.getCurrentSession())?.user.id).toBe(user.id);
});

test('a renewal that was refused by a rate limit is retried before the client gives up', async () => {
  const app = startApp();
  const session = await signIn(app);
  const answers = [Response.json({ code: 'over_request_rate_limit' }, { status: 429 })];
  // `pop` returns the refusal once and then undefined, so every later request receives the
  // session. Each of those needs a new response, as a body can be read only once.
  globalThis.fetch = async () => answers.pop() ?? Response.json(session);
  jest.useFakeTimers();
  const renewed = jest.fn();
  // The same mock receives success and failure, so a rejection shows up as a wrong argument below.
  app.refreshSession().then(renewed, renewed);
  await jest.advanceTimersByTimeAsync(15_000);
  expect(renewed).toHaveBeenCalledWith(expect.objectContaining({ user: session.user }));
});

test('a renewal that began offline succeeds within two seconds after the connection is back', async () => {
  const app = startApp();
  const session = await signIn(app);
  // Has to be loaded after `startApp`, so that it is the instance that the app's mocked
  // reachability uses.
  const { setOnline }: typeof import('@/testing/testReachability') = require('@/testing/testReachability');
  goOffline();
  setOnline(false);
  const renewed = jest.fn();
  app.refreshSession().then(renewed, renewed);
  await jest.advanceTimersByTimeAsync(14_000);

  // `fetch` must work before `setOnline` announces the connection, or the attempt that this
  // triggers would fail too.
  globalThis.fetch = async () => Response.json(session);
  setOnline(true);
  await jest.advanceTimersByTimeAsync(2000);
  expect(renewed).toHaveBeenCalledWith(expect.objectContaining({ user: session.user }));
});

test.each(['getCurrentSession', 'refreshSession'] as const)(
  'after a failed renewal offline, requests to the tables fail until %s renews the token, which doesn’t take a minute',
  async (ask) => {
    const app = startApp();
    // The renewed token lives no longer than the old one, but must be used.
    const { user } = await signIn(app, { tokenLifetime: 3 });
    const chats = () => app.supabase.from('chats').select().retry(false);
    // Waits in real time, because the service must also consider the token of 3 seconds expired.
    await new Promise((resolve) => setTimeout(resolve, 3100));
    goOffline();
    // A query is sent only when its `then` is called, so this starts it before the timers advance.
    const whileOffline = chats().then(({ error }) => error);
    await jest.advanceTimersByTimeAsync(60_000);
    expect(await whileOffline).not.toBeNull();

    globalThis.fetch = realFetch;
    jest.useRealTimers();
    // The network is back, but the client still repeats its last failure. Both functions under
    // test clear that failure through `freshClientFor`, so the same query succeeds after them.
    expect(await chats()).toMatchObject({ data: null, error: expect.anything() });
    expect((await app[ask]())?.user.id).toBe(user.id);
    expect(await chats()).toMatchObject({ data: [], error: null });

    await app.signOut('local');
    // Once signed out, the query is allowed to go out without a user and finds nothing. An empty
    // list is right here, but would mislead a user who is signed in.
    expect(await chats()).toMatchObject({ data: [], error: null });
  },
);

test('if the browser’s data was cleared, a signed-in user’s request fails instead of finding no chats', async () => {
  const app = startApp();
  const { user } = await signIn(app);
  const { noteSignedInUser }: typeof import('./userChange') = require('./userChange');
  const { secureSessionStorage }: typeof import('./secureSessionStorage') = require('./secureSessionStorage');
  const { sessionStorageKey }: typeof import('./regions') = require('./regions');
  // The app now remembers a signed-in user while the session is removed below. This contradiction
  // is what must turn the empty list into an error.
  noteSignedInUser(user.id);
  await secureSessionStorage.removeItem(sessionStorageKey('sg'));
  const chats = await app.supabase.from('chats').select().retry(false);
  expect(chats).toMatchObject({ data: null, error: expect.anything() });
});

test('a renewal fails if the region is switched meanwhile, and the new region has a session of its own', async () => {
  const app = startApp();
  const { user } = await signIn(app);
  // The delay keeps the renewal running while the region is switched below.
  await answerNextRenewal(user.id, { delay: 200 });
  const refresh = app.refreshSession();
  app.setCachedSession(null);
  // The switch replaces the active region's object at once, so `currentCache` returns a new cache.
  // The null set above stays with the old one, and the running renewal notices that its cache is
  // no longer current.
  await app.setActiveRegion('in');

  await expect(refresh).rejects.toThrow('Auth region changed during refresh');
  const session = await signIn(app, { region: 'in' });
  expect(await app.getCurrentSession()).toEqual(session);
  expect(mockDevice.get('active_region')).toBe('in');
  expect(await startApp().getActiveRegionId()).toBe('in');
});

test('a switch of region in another tab is followed, but not stored again', async () => {
  const app = startApp();
  app.followRegionOfOtherTabs();
  const reportSwitch = mockOnChangeInOtherTab.mock.lastCall[1];
  // Only "in" causes a switch. "sg" is already active, and `isRegionId` refuses the last two, so
  // they can't undo it.
  for (const id of ['sg', 'in', 'elsewhere', null]) reportSwitch(id);
  expect(app.getActiveRegionIdSync()).toBe('in');
  await Promise.resolve();
  expect(mockDevice.size).toBe(0);
});

test('after a switch of region, there is no session until the one of the new region is announced', async () => {
  const app = startApp();
  await app.setActiveRegion('in');
  const indian = await signIn(app, { region: 'in' });
  await app.setActiveRegion('sg');
  const { user } = await signIn(app);

  const events: unknown[] = [];
  const stop = app.onActiveAuthStateChange((event, session) => events.push([event, session?.user.id]));
  await waitFor(() => expect(events).toEqual([['INITIAL_SESSION', user.id]]));
  const switched = app.setActiveRegion('in');
  // Checked before the switch is awaited: listeners must lose the old region's user immediately,
  // not only when the new session has been read.
  expect(events.at(-1)).toEqual(['INITIAL_SESSION', undefined]);
  await switched;
  await waitFor(() => expect(events.at(-1)).toEqual(['INITIAL_SESSION', indian.user.id]));

  // The old region's client still works, but its events must no longer reach the listener. The
  // three events are the first user, no session, and the second user.
  await app.clientFor('sg').auth.signOut();
  expect(events).toHaveLength(3);
  stop();
});

test('if the client announces no session, the stored one is used, unless another event arrives first', async () => {
  const app = startApp();
  const session = await signIn(app);
  const events: unknown[] = [];
  const stop = app.onActiveAuthStateChange((event, next) => events.push([event, next?.user.id]));
  await waitFor(() => expect(events).toHaveLength(1));
  const { auth } = app.clientFor('sg');
  // Reaches a private method of the client, because a test can't otherwise make it announce an
  // event of its choice.
  const announce = (event: string, next: unknown) =>
    Reflect.get(auth, '_notifyAllSubscribers').call(auth, event, next);

  await announce('INITIAL_SESSION', null);
  await waitFor(() => expect(events[1]).toEqual(['INITIAL_SESSION', session.user.id]));
  // Neither call is awaited, so the second event arrives while the stored session is still being
  // looked up. The late result of that lookup must then be dropped.
  void announce('INITIAL_SESSION', null);
  void announce('USER_UPDATED', session);
  await new Promise((resolve) => setTimeout(resolve, 10));
  expect(events.slice(2)).toEqual([['USER_UPDATED', session.user.id]]);
  stop();
});

test('starting offline with an expired token keeps the user signed in', async () => {
  const { user } = await signIn(startApp(), { tokenLifetime: 1 });
  await new Promise((resolve) => setTimeout(resolve, 1100));

  goOffline();
  const app = startApp();
  const events: unknown[] = [];
  app.onActiveAuthStateChange((event, session) => events.push([event, session?.user.id]));
  await jest.advanceTimersByTimeAsync(1000);
  expect(events).toEqual([['INITIAL_SESSION', user.id]]);

  await jest.advanceTimersByTimeAsync(60_000);
  // `String` turns each event into "INITIAL_SESSION," and the user's id. The same event may come
  // repeatedly, but a sign-out or another user would add a second entry to the set.
  expect(new Set(events.map(String))).toEqual(new Set([`INITIAL_SESSION,${user.id}`]));
  const refresh = expect(app.refreshSession()).rejects.toThrow('Network request failed');
  await jest.advanceTimersByTimeAsync(60_000);
  await refresh;
  expect(mockDevice.size).toBeGreaterThan(0);
});

test.each([
  ['offline', 3600],
  ['offline', 1],
  ['while the service is down', 1],
])(
  'signing out %s takes seconds at most, with a token that lives %i seconds',
  async (when, tokenLifetime) => {
    const app = startApp();
    await signIn(app, { tokenLifetime });
    goOffline();
    if (when !== 'offline') globalThis.fetch = async () => new Response('{}', { status: 503 });
    // Two seconds later, a token of 1 second has expired and has to be renewed before it can be
    // revoked, while one of 3600 seconds can be sent for revocation directly.
    jest.setSystemTime(Date.now() + 2000);

    const signedOut = app.signOut();
    // This is as long as `revokeSession` waits for a renewal. The health check that follows fails
    // at once, so the session is then removed from this device only.
    await jest.advanceTimersByTimeAsync(5000);
    await signedOut;
    expect(await app.getCurrentSession()).toBeNull();
    expect(mockDevice.size).toBe(0);
  },
);

test.each([
  [200, 'is sent', ['logout']],
  [503, 'ends on this one', []],
])('after a slow renewal that ends in %i, the sign-out of all devices %s', async (status, _, sent) => {
  const app = startApp();
  const session = await signIn(app);
  const calls: string[] = [];
  globalThis.fetch = async (url) => {
    if (String(url).includes('/logout')) calls.push('logout');
    // Every other request succeeds immediately, including the health check. This tells
    // `revokeSession` that the service is merely slow and worth waiting for.
    if (!String(url).includes('/token')) return new Response('{}');
    // 8 seconds exceed the 5 that `revokeSession` allows at first, so the test reaches the longer
    // wait for a global sign-out.
    await new Promise((resolve) => setTimeout(resolve, 8000));
    // The old `expires_at` lies in the past of the advanced clock and would make the renewed token
    // look expired. As undefined, it is left out of the JSON.
    return Response.json({ ...session, expires_at: undefined }, { status });
  };
  jest.useFakeTimers({ now: Date.now() + 2 * 3600_000 });

  const isRevoked = app.signOut();
  await jest.advanceTimersByTimeAsync(60_000);
  expect([await isRevoked, calls]).toEqual([status === 200, sent]);
  expect(mockDevice.size).toBe(0);
});

test('a sign-out that was interrupted by the end of the app is completed at the next start', async () => {
  const before = startApp();
  const { access_token } = await signIn(before);
  // Imitates what an unfinished sign-out leaves behind: the mark with its scope, next to a session
  // that is still stored.
  mockDevice.set('marrowtide_signing_out', 'global');

  const app = startApp();
  const { finishInterruptedSignOut }: typeof import('./pendingSignOut') = require('./pendingSignOut');
  const onOthersStillSignedIn = jest.fn();
  await finishInterruptedSignOut(onOthersStillSignedIn);
  expect(mockDevice.size).toBe(0);
  expect(await app.getCurrentSession()).toBeNull();
  // Asks the service about the old token, since an empty device alone wouldn't prove that the
  // token was revoked. This may happen slightly later than the local removal.
  await waitFor(async () => {
    const { error } = await app.supabase.auth.getUser(access_token);
    expect(error).not.toBeNull();
  });
  expect(onOthersStillSignedIn).not.toHaveBeenCalled();
});

test('a stored token that no header can contain signs this device out', async () => {
  await signIn(startApp());
  // `$&` repeats the matched text, so the euro sign becomes the token's first character. Header
  // values can't contain characters above U+00FF, so `fetch` throws before anything is sent.
  for (const [key, value] of mockDevice) mockDevice.set(key, value.replace('"access_token":"', '$&€'));

  const events: unknown[] = [];
  const stop = startApp().onActiveAuthStateChange((event, session) => events.push([event, session]));
  await waitFor(() => expect(events).toEqual([['INITIAL_SESSION', null]]));
  expect(mockDevice.size).toBe(0);
  stop();
});

test('a sign-out that the service refuses leaves the user signed in', async () => {
  const app = startApp();
  const session = await signIn(app);
  await callService('/local/faults', {
    for: session.user.id,
    path: '/backend/sg/auth/v1/logout',
    status: 429,
  });
  // A 429 is an answer from the service, so `endSession` throws instead of removing the session
  // locally, and `signOut` never reaches the line that clears the cache.
  await expect(app.signOut()).rejects.toMatchObject({ status: 429 });
  expect(await app.getCurrentSession()).toEqual(session);
});

test("the default region's session is stored where the Supabase client itself would put it", () => {
  const { sessionStorageKey }: typeof import('./regions') = require('./regions');
  // This client is created only to read the key that the library derives from the URL. If the two
  // keys differed, a session stored under one wouldn't be found under the other.
  const client = createClient(settings.regions.sg.url, 'key');
  expect(sessionStorageKey('sg')).toBe(Reflect.get(client, 'storageKey'));
});
