import { type BrowserContextOptions, chromium, type Page } from '@playwright/test';
import { signIn } from '../e2e/test';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';

type StorageState = BrowserContextOptions['storageState'];

/** What shows that a screen is there. A bare app has its one text. */
const landmarks = {
  login: (page: Page) => page.getByRole('button', { name: /^Get started/ }),
  home: (page: Page) => page.getByRole('button', { name: 'Sign out' }),
};

/** Opens the app in a browser that has never seen it, and reads the page when the screen is there. */
export async function openPage(app: App, screen: keyof typeof landmarks, storageState?: StorageState) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  // Without motion the splash leaves as soon as the app is ready.
  const page = await browser.newPage({ reducedMotion: 'reduce', storageState });
  await page.goto(app.origin, { waitUntil: 'commit' });
  await (app.isBare ? page.getByText('Ready') : landmarks[screen](page)).waitFor();
  const opened = await page.evaluate(() => {
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
    const scripts = files.filter(({ name }) => name.endsWith('.js'));
    return {
      milliseconds: performance.now(),
      scriptBytes: scripts.reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0),
    };
  });
  await browser.close();
  return opened;
}

/** What the browser keeps of a person who has signed in. */
export async function signInForLater(app: App): Promise<StorageState> {
  const person = await (await fetch(`${app.origin}/local/users`, { method: 'POST' })).json();
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  await page.goto(app.origin);
  await signIn(page, person);
  await landmarks.home(page).waitFor();
  const state = await page.context().storageState();
  await browser.close();
  return state;
}
