// Playwright's `test` for journeys, which test the whole app in a real browser with the local service.

import { test as base, expect, type Page } from '@playwright/test';
import { expectAccessible } from './support/accessibility';
import { composerField } from './support/composer';
import { openAs, type Person } from './support/openAs';
import { takeScreenshots } from './support/screenshots';
import { waitBeforePresses } from './support/waitBeforePresses';

export { expect, expectAccessible, openAs, type Person };

type Fixtures = {
  /** Sends a command to the local service, whose page /local lists all commands. */
  prepare: <Answer>(method: 'POST' | 'PUT' | 'DELETE', path: string, options?: object) => Promise<Answer>;
  /** A new user, created for this journey. */
  person: Person;
  /** Opens an address as a new, signed-in user. /local lists the options. */
  open: (address?: string, options?: object) => Promise<Person>;
  /** Marks a moment of which only `npm run screenshots` takes pictures. */
  look: (name: string) => Promise<void>;
};

export const test = base.extend<Fixtures>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads from the pattern what a fixture needs.
  baseURL: ({}, use) => use(process.env.MARROWTIDE_ORIGIN),

  // Makes a journey fail if a component or script crashes, or if the last screen isn't accessible.
  page: async ({ page }, use, journey) => {
    const crashes: string[] = [];
    page.on('pageerror', (error) => crashes.push(String(error.stack)));
    page.on('console', (message) => {
      if (/^(ErrorBoundary caught|A surface failed)/.test(message.text())) crashes.push(message.text());
    });
    waitBeforePresses(page);
    await use(page);
    if (process.env.ROUGH_SEED && journey.errors.length > 0) {
      const faults = await page.request.get('/local/rough-weather', { params: { journey: journey.title } });
      console.log(`${journey.title} met`, await faults.json());
    }
    expect(crashes).toEqual([]);
    if (journey.errors.length === 0 && !page.isClosed() && page.url() !== 'about:blank')
      await expectAccessible(page);
  },

  prepare: ({ request }, use, { title }) =>
    use(async (method, path, options) => {
      // With `--rough`, faults depend on the journey's name, so that a seed repeats them.
      const data = path === 'users' ? { journey: title, ...options } : (options ?? {});
      const response = await request.fetch(`/local/${path}`, { method, data });
      expect(response.ok()).toBe(true);
      return response.json();
    }),

  person: async ({ prepare }, use) => use(await prepare('POST', 'users')),

  open: ({ page, prepare }, use) =>
    use(async (address, options) => {
      const person = await prepare<Person>('POST', 'users', options);
      await openAs(page, person, address);
      return person;
    }),

  look: ({ page }, use) =>
    use(async (name) => {
      if (process.env.SCREENSHOTS) await takeScreenshots(page, name);
    }),
});

/** Skips a journey that can't work with `--rough`. */
export const needsFairWeather = (reason: string) => test.skip(!!process.env.ROUGH_SEED, reason);

export async function openSignInCard(page: Page) {
  await page.getByRole('button', { name: 'Get started' }).click();
}

export async function openSignInForm(page: Page) {
  await openSignInCard(page);
  await page.getByRole('button', { name: 'Continue with email' }).click();
  await page.getByRole('textbox', { name: 'Email' }).waitFor();
}

/** Signs in through the login screen, for journeys that are about it. */
export async function signIn(page: Page, { email, password }: Pick<Person, 'email' | 'password'>) {
  await openSignInForm(page);
  await page.getByRole('textbox', { name: 'Email' }).fill(email);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Sign in' }).click();
}

/** The person also has to be signed in after a reload. */
export async function expectSignedIn(page: Page, { email }: Pick<Person, 'email'>) {
  await expect(page).toHaveURL('/');
  await page.reload();
  await expect(composerField(page)).toBeVisible();
  expect(await page.evaluate(() => Object.values(localStorage).join())).toContain(email);
}
