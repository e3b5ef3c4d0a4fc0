import { type BrowserContextOptions, chromium } from '@playwright/test';
import { signIn } from '../e2e/test';
import { findChromium } from '../scripts/lib/chromium.mjs';
import type { App } from './apps';

type StorageState = BrowserContextOptions['storageState'];

/** What shows that a screen is there. A bare app has one text. */
const landmarks = {
  login: '[aria-label^="Get started"]',
  home: '[aria-label="Send message"]',
  bare: '#root [dir]',
};
type Screen = 'login' | 'home';

/** Opens the app in a browser that has never seen it, and tells what that took. */
export async function openPage(app: App, screen: Screen, storageState?: StorageState) {
  const browser = await chromium.launch({ executablePath: findChromium() });
  // Without motion the splash leaves as soon as the app is ready.
  const page = await browser.newPage({ reducedMotion: 'reduce', storageState });
  await page.goto(app.origin, { waitUntil: 'commit' });
  // Looks at every frame: a locator would look twice a second after a while.
  const opened = await page.waitForFunction(
    (landmark) => {
      const found = document.querySelector(landmark);
      if (!found || found.closest('[aria-hidden="true"]')) return undefined;
      const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[];
      return {
        milliseconds: performance.now(),
        scriptBytes: files
          .filter(({ name }) => name.endsWith('.js'))
          .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0),
      };
    },
    landmarks[app.isBare ? 'bare' : screen],
    { polling: 'raf' },
  );
  const result = await opened.jsonValue();
  await browser.close();
  if (!result) throw new Error(`${app.name} did not open.`);
  return result;
}

/** What the browser keeps of a person who has signed in. */
export async function signInForLater(app: App): Promise<StorageState> {
  const person = await (await fetch(`${app.origin}/local/users`, { method: 'POST' })).json();
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage();
  await page.goto(app.origin);
  await signIn(page, person);
  await page.locator(landmarks.home).waitFor();
  const state = await page.context().storageState();
  await browser.close();
  return state;
}
