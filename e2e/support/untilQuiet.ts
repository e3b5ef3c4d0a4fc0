import type { Page } from '@playwright/test';

/** Waits until the app no longer fetches this path by itself, as it does for some seconds after a change. */
export async function untilQuiet(page: Page, path: string) {
  const isAsked = () =>
    page.waitForRequest(`**${path}*`, { timeout: 10_000 }).then(
      () => true,
      () => false,
    );
  while (await isAsked());
}
