import type { Page } from '@playwright/test';

/** The app reads again by itself for some seconds after a change. From then on only a press does. */
export async function untilQuiet(page: Page, path: string) {
  const isAsked = () =>
    page.waitForRequest(`**${path}*`, { timeout: 10_000 }).then(
      () => true,
      () => false,
    );
  while (await isAsked());
}
