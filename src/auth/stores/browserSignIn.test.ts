/*
 * Plays sign-ins through a browser from the tap to the session, with the real login code and a
 * local server. The device is simulated: its storage, the browser window, the links that reach the
 * app, and the router. A test sets what the browser does, starts the app, begins a sign-in, and
 * then checks session, region, texts and navigation. Starting the app again within a test discards
 * everything in memory but keeps the simulated storage, which is how a restart by the system is
 * reproduced.
 */
import { waitFor } from '@testing-library/react-native';
import type { AuthBrowserResult } from '@/services/device/pages/authBrowser.types';
import { settings } from '@/services/settings';
import type { Login } from './login';

/**
 * Lives in the test's own module, so `jest.resetModules` doesn't touch it. Both kinds of storage
 * share this one map, and `beforeEach` empties it between tests, not between two starts of the
 * app.
 */
const mockDevice = new Map<string, string>();
const mockStore = {
  isAvailable: () => undefined,
  getItem: async (key: string) => mockDevice.get(key) ?? null,
  setItem: async (key: string, value: string) => void mockDevice.set(key, value),
  deleteItem: async (key: string) => void mockDevice.delete(key),
  removeItem: async (key: string) => void mockDevice.delete(key),
};
jest.mock('@/services/device/storage/secureStore', () => ({ secureStore: mockStore }));
jest.mock('@/services/device/storage/keyValueStore', () => ({ keyValueStore: mockStore }));
// Loaded again with each start of the app, this module would replace `fetch`.
jest.mock('@/services/device/files/fileTransfer', () => ({}));

/** What the user does in the browser window that the app opens. */
let mockVisit: (url: string) => Promise<AuthBrowserResult>;
jest.mock('@/services/device/pages/authBrowser', () => ({
  authBrowser: {
    redirectTo: 'marrowtide://login',
    redirectIsAppLink: true,
    // Looks up `mockVisit` at each visit, so a test can set it after the app has started and
    // change it between sign-ins.
    open: () => ({ visit: (url: string) => mockVisit(url), close() {} }),
  },
}));

/**
 * Stays the same until a test changes it, however often it is read, just as the system keeps
 * naming the link that started the app.
 */
let mockLaunchLink: string | null = null;
let mockOpenLink: (url: string) => void;
jest.mock('@/services/device/system/launchLink', () => ({ getLaunchLink: async () => mockLaunchLink }));
jest.mock('@/services/device/system/incomingLinks', () => ({
  // Keeps the app's latest listener, so a test can deliver a link by calling `mockOpenLink`, even
  // in the middle of a browser visit.
  onIncomingLink: (listener: typeof mockOpenLink) => {
    mockOpenLink = listener;
    return () => {};
  },
}));
const mockReplace = jest.fn();
jest.mock('expo-router', () => ({ router: { replace: mockReplace } }));

/** Opens the login screen of a newly started app. What the device has stored stays. */
async function startApp() {
  // After the reset, each `require` loads a new module with fresh state. All of them must be
  // loaded after it and together, so that they share one client and one login state; a normal
  // import would hold on to the modules from before. The import of `Login` at the top is only a
  // type and loads nothing.
  jest.resetModules();
  const { createLogin }: typeof import('./login') = require('./login');
  const browserSignIn: typeof import('./browserSignIn') = require('./browserSignIn');
  const regions: typeof import('@/services/session/supabase') = require('@/services/session/supabase');
  const { getLoginCopy }: typeof import('../login.copy') = require('../login.copy');

  async function showLogin() {
    const login = createLogin();
    const hide = login.show();
    // By now the link that started the app has been dealt with, so tests may check the session as
    // soon as `startApp` returns.
    await waitFor(() => expect(login.state.snapshot().initialLinkChecked).toBe(true));
    return { login, hide };
  }
  const { login, hide } = await showLogin();
  const copy = getLoginCopy('en');
  // The error first, then the status, both resolved in English, with null for a line that is
  // empty.
  const texts = ({ state }: Login) => [
    state.snapshot().errorLine?.(copy) ?? null,
    state.snapshot().statusLine?.(copy) ?? null,
  ];
  const session = async () => (await regions.supabase.auth.getSession()).data.session;
  return { ...browserSignIn, ...regions, login, hide, showLogin, copy, texts, session };
}

/** Signs in at the provider. Returns the redirect that the provider sends the browser to. */
async function signInAtProvider(url: string, email = 'lena@example.test', outcome = 'granted') {
  const page = new URL(url);
  // The relative address replaces the last part of the path, so '/auth/v1/authorize' becomes
  // '/auth/v1/callback', and the parameters of the request go along.
  const callback = new URL(`callback?${page.searchParams}`, page);
  callback.searchParams.set('email', email);
  callback.searchParams.set('outcome', outcome);
  // The redirect leads to the app's own scheme, which `fetch` can't follow, so it is only read
  // from the header.
  const response = await fetch(callback, { redirect: 'manual' });
  return response.headers.get('location') ?? '';
}

/** A link with the tokens of another account, as an attacker would make it. */
const forgeLink = () =>
  signInAtProvider(
    `${settings.webOrigin}/backend/sg/auth/v1/authorize?provider=google&redirect_to=marrowtide://login`,
    'mallory@example.test',
  );

beforeEach(() => {
  mockDevice.clear();
  mockLaunchLink = null;
  mockReplace.mockClear();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

test('a redirect that arrives as the browser’s result and as a link signs in once', async () => {
  const app = await startApp();
  const exchange = jest.spyOn(app.supabase.auth, 'exchangeCodeForSession');
  mockVisit = async (url) => {
    const redirect = await signInAtProvider(url);
    // Delivers the redirect as a link first and then returns it as the result. The code in it can
    // be exchanged only once, so a second attempt would fail after the sign-in had succeeded.
    mockOpenLink(redirect);
    return { type: 'success', url: redirect };
  };
  await app.startOAuthSignIn(app.login, 'google');

  expect((await app.session())?.user.email).toBe('lena@example.test');
  expect(exchange).toHaveBeenCalledTimes(1);
  expect(mockReplace.mock.calls).toEqual([['/(auth)/onboarding']]);
});

test.each(['google', 'azure'] as const)('%s lets the user choose an account each time', async (provider) => {
  const app = await startApp();
  let visited = '';
  mockVisit = async (url) => {
    // Only the address matters here, so the visit ends without signing in.
    visited = url;
    return { type: 'cancel' };
  };
  await app.startOAuthSignIn(app.login, provider);
  expect(new URL(visited).searchParams.get('prompt')).toBe('select_account');
});

test('closing the browser after the provider’s redirect still signs in', async () => {
  const app = await startApp();
  mockVisit = async (url) => {
    // A dismissed browser reports no address, so the sign-in can succeed only through the link
    // that came before.
    mockOpenLink(await signInAtProvider(url));
    return { type: 'dismiss' };
  };
  await app.startOAuthSignIn(app.login, 'azure');
  expect(mockReplace).toHaveBeenCalledTimes(1);
  expect(app.texts(app.login)).toEqual([null, app.copy.text('status.success')]);
});

test('single sign-on uses the organisation’s region', async () => {
  const app = await startApp();
  // The spaces and capitals must not keep the domain from being found. The organisation belongs to
  // 'in', while the app begins in 'sg'.
  app.login.update({ ssoEmail: ' Asha@Saffron.test ' });
  mockVisit = async (url) => ({ type: 'success', url: await signInAtProvider(url, 'asha@saffron.test') });
  await app.submitSsoSignIn(app.login);
  expect(app.getActiveRegionIdSync()).toBe('in');
  expect((await app.session())?.user.email).toBe('asha@saffron.test');
});

test.each<[string, (url: string) => Promise<AuthBrowserResult>, string]>([
  ['canceled', async () => ({ type: 'cancel' }), 'status.canceled'],
  [
    'refused by the organisation',
    async (url) => ({ type: 'success', url: await signInAtProvider(url, 'asha@saffron.test', 'denied') }),
    'error.callbackFallback',
  ],
  ['kept from opening', async () => ({ type: 'blocked' }), 'error.windowBlocked'],
  ['broken off', async () => Promise.reject(new Error('No browser')), 'error.signInFallback'],
])('single sign-on that was %s restores the region', async (_, visit, text) => {
  const app = await startApp();
  app.login.update({ ssoEmail: 'asha@saffron.test' });
  // The region has to change before the browser opens, because the page belongs to the
  // organisation's region. The checks after the sign-in then show that the change was undone.
  mockVisit = async (url) => {
    expect(app.getActiveRegionIdSync()).toBe('in');
    return visit(url);
  };
  await app.submitSsoSignIn(app.login);
  expect(app.getActiveRegionIdSync()).toBe('sg');
  // A cancellation appears as the status and the other endings as errors, so either line may hold
  // the text. The cast is needed because the table declares its keys as plain strings.
  expect(app.texts(app.login)).toContain(app.copy.text(text as 'status.canceled'));
  expect(app.login.state.snapshot().activeMethod).toBeNull();
  expect(mockReplace).not.toHaveBeenCalled();
});

test.each([
  ['', 'error.ssoEmailRequired'],
  ['harbour.test', 'error.ssoEmailRequired'],
  ['asha@harbour', 'error.invalidEmail'],
  ['asha@nobody.test', 'error.ssoNoProvider'],
] as const)('single sign-on with "%s" says %s', async (ssoEmail, key) => {
  const app = await startApp();
  app.login.update({ ssoEmail });
  // If the browser were opened all the same, this error would lead to another message, and the
  // test would fail.
  mockVisit = async () => {
    throw new Error('There is nothing to visit');
  };
  await app.submitSsoSignIn(app.login);
  // Only the text for a missing provider contains `{{domain}}`; the others ignore the value.
  expect(app.texts(app.login)[0]).toBe(app.copy.text(key, { domain: 'nobody.test' }));
});

describe('a forged link changes nothing', () => {
  test('while the app runs', async () => {
    const app = await startApp();
    const before = app.login.state.snapshot();
    mockOpenLink(await forgeLink());
    // Waits until the link has been processed. Without this, the check could pass simply because
    // nothing had happened yet.
    await app.login.waitForRedirect();
    // `toBe` compares the object itself, so even an update that leaves equal values would be
    // noticed.
    expect(app.login.state.snapshot()).toBe(before);

    // The link also changes nothing after a sign-in has ended.
    const endings: (typeof mockVisit)[] = [
      async () => ({ type: 'cancel' }),
      async () => ({ type: 'blocked' }),
      async () => Promise.reject(new Error('No browser')),
    ];
    // The loop assigns each ending to `mockVisit` itself, so the sign-in in its body uses it.
    for (mockVisit of endings) {
      await app.startOAuthSignIn(app.login, 'google');
      mockOpenLink(await forgeLink());
      await app.login.waitForRedirect();
      expect(await app.session()).toBeNull();
    }
  });

  test('while a sign-in is open, which its own redirect still ends', async () => {
    const app = await startApp();
    mockVisit = async (url) => {
      // The foreign link arrives first. It must neither sign in nor use up the open sign-in, which
      // the real redirect then completes.
      mockOpenLink(await forgeLink());
      await app.login.waitForRedirect();
      expect(await app.session()).toBeNull();
      return { type: 'success', url: await signInAtProvider(url) };
    };
    await app.startOAuthSignIn(app.login, 'google');
    expect((await app.session())?.user.email).toBe('lena@example.test');
  });

  test('when it starts the app, even if a sign-in begins later', async () => {
    mockLaunchLink = await forgeLink();
    const app = await startApp();
    expect(await app.session()).toBeNull();

    // A dismissed browser leaves the sign-in waiting for a late redirect. Showing the screen again
    // at this moment must not match the old launch link to it.
    mockVisit = async () => ({ type: 'dismiss' });
    await app.startOAuthSignIn(app.login, 'google');
    app.hide();
    await app.showLogin();
    expect(await app.session()).toBeNull();
  });
});

test('if the system ends the app while the browser is open, the redirect restarts it, and signs in once', async () => {
  const before = await startApp();
  before.login.update({ ssoEmail: 'asha@saffron.test' });
  const visited = new Promise<string>((resolve) => {
    mockVisit = (url) => {
      resolve(url);
      // Never settles, like a visit whose app was ended. That is why the sign-in below isn't
      // awaited, and the test waits for the visited address instead.
      return new Promise(() => {});
    };
  });
  void before.submitSsoSignIn(before.login);
  mockLaunchLink = await signInAtProvider(await visited, 'asha@saffron.test');

  // Nothing in memory is left from the first start, so the open sign-in and its region can come
  // only from the storage.
  const app = await startApp();
  expect((await app.session())?.user.email).toBe('asha@saffron.test');
  expect(app.getActiveRegionIdSync()).toBe('in');
  await waitFor(() => expect(mockReplace).toHaveBeenCalledTimes(1));

  // The system still reports the link that started the app.
  app.hide();
  await app.supabase.auth.signOut();
  await app.showLogin();
  expect(await app.session()).toBeNull();
  // Another start gets the same link with fresh modules, so a flag in memory can't hold it back.
  // The finished sign-in must be gone from the storage as well.
  expect(await (await startApp()).session()).toBeNull();
});

test('a sign-in stays open for 15 minutes', async () => {
  const app = await startApp();
  mockVisit = async () => ({ type: 'dismiss' });
  await app.startOAuthSignIn(app.login, 'google');
  // The argument is worked out while the spy still passes calls on to the real clock. From then
  // on, time stands still 900,000 ms after this moment, until the mock is restored.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 15 * 60_000);
  mockOpenLink(await forgeLink());
  await app.login.waitForRedirect();
  expect(await app.session()).toBeNull();
  jest.mocked(Date.now).mockRestore();
});
