import { type BrowserContextOptions, chromium, type Page } from '@playwright/test';
import { openAs } from '../e2e/support/openAs';
import { fetchedScripts } from '../e2e/support/scriptSizes';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';

type StorageState = BrowserContextOptions['storageState'];

/** When these elements appear, the screen has opened. A bare app has only one text. */
const landmarks = {
  login: '[aria-label^="Get started"]',
  home: 'textarea',
  bare: '#root [dir]',
};
type Screen = 'login' | 'home';

/** A phone's connection in a busy place, in ms and bytes per second. */
export const SLOW_LINE = { latency: 150, downloadThroughput: 500_000, uploadThroughput: 500_000 };

type Visit = { storageState?: StorageState; line?: typeof SLOW_LINE };

/** Returns how many milliseconds the app takes to open in a new browser without a cache. */
export async function openPage(app: App, screen: Screen, { storageState, line }: Visit = {}) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  // With reduced motion, the splash screen disappears as soon as the app is ready.
  const page = await browser.newPage({ reducedMotion: 'reduce', storageState });
  if (line) {
    const network = await page.context().newCDPSession(page);
    await network.send('Network.emulateNetworkConditions', { offline: false, ...line });
  }
  await page.goto(app.origin, { waitUntil: 'commit' });
  // Checks in every frame. A locator would soon check only every half second.
  const opened = await page.waitForFunction(
    (landmark) => {
      const found = document.querySelector(landmark);
      return found && !found.closest('[aria-hidden="true"]') ? performance.now() : undefined;
    },
    landmarks[app.isBare ? 'bare' : screen],
    { polling: 'raf' },
  );
  const result = await opened.jsonValue();
  await browser.close();
  if (!result) throw new Error(`${app.name} did not open.`);
  return result;
}

async function inNewBrowser<Result>(
  { origin: baseURL }: App,
  visit: (page: Page) => Promise<Result>,
  options?: BrowserContextOptions,
) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  try {
    return await visit(await browser.newPage({ baseURL, reducedMotion: 'reduce', ...options }));
  } finally {
    await browser.close();
  }
}

export const onPhoneScreen = <Result>(app: App, visit: (page: Page) => Promise<Result>) =>
  inNewBrowser(app, visit, { viewport: { width: 412, height: 915 } });

export async function openHome(page: Page) {
  await openAs(page, await (await page.request.post('/local/users')).json());
  await page.locator(landmarks.home).waitFor();
}

/** Returns the browser's storage after a sign-in, so that others can start with it. */
const signInForLater = (app: App): Promise<StorageState> =>
  inNewBrowser(app, async (page) => {
    await openHome(page);
    return page.context().storageState();
  });

let signedIn: ReturnType<typeof signInForLater> | undefined;

export async function openSignedIn(app: App, visit?: Visit) {
  if (!app.isBare) signedIn ??= signInForLater(app);
  return openPage(app, 'home', { ...visit, storageState: app.isBare ? undefined : await signedIn });
}

/** Returns how many kB of scripts Marrowtide has loaded after `walk`. A bare app is only opened. */
export const weighScripts = (app: App, walk: (page: Page) => Promise<void>) =>
  inNewBrowser(app, async (page) => {
    await (app.isBare ? page.goto('/') : walk(page));
    return (await fetchedScripts(page)).kB;
  });
