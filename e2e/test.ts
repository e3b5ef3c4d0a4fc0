import { test as base, expect, type Page } from '@playwright/test';

export { expect };

export type Person = { id: string; email: string; password: string; region: string };

type Fixtures = {
  /** Asks the local service for something; its page /local tells what there is. */
  prepare: <Answer>(method: 'POST' | 'PUT' | 'DELETE', path: string, wishes?: object) => Promise<Answer>;
  /** A user of this journey's own. */
  person: Person;
};

export const test = base.extend<Fixtures>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads from the pattern what a fixture needs.
  baseURL: ({}, use) => use(process.env.MARROWTIDE_ORIGIN),

  // Whatever a journey is about, nothing may crash on its way.
  page: async ({ page }, use) => {
    const crashes: string[] = [];
    page.on('pageerror', (error) => crashes.push(String(error.stack)));
    page.on('console', (message) => {
      if (message.text().startsWith('ErrorBoundary caught')) crashes.push(message.text());
    });
    await use(page);
    expect(crashes).toEqual([]);
  },

  prepare: ({ request }, use) =>
    use(async (method, path, wishes) => {
      const response = await request.fetch(`/local/${path}`, { method, data: wishes ?? {} });
      expect(response.ok()).toBe(true);
      return response.json();
    }),

  person: async ({ prepare }, use) => use(await prepare('POST', 'users')),
});

export async function openSignInCard(page: Page) {
  await page.getByRole('button', { name: 'Get started' }).click();
}

export async function signIn(page: Page, { email, password }: Pick<Person, 'email' | 'password'>) {
  await openSignInCard(page);
  await page.getByRole('button', { name: 'Continue with email' }).click();
  await page.getByRole('textbox', { name: 'Email' }).fill(email);
  await page.getByRole('textbox', { name: 'Password' }).fill(password);
  await page.getByRole('button', { name: 'Sign in' }).click();
}

/** The person is past the sign-in, and still there when the app starts anew. */
export async function expectSignedIn(page: Page, { email }: Pick<Person, 'email'>) {
  await expect(page).toHaveURL('/');
  await page.goto('/start');
  await expect(page.getByText(email)).toBeVisible();
}
