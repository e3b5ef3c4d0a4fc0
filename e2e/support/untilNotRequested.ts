import type { Page } from '@playwright/test';

/** Waits until the app hasn't requested this path for ten seconds. After a change, it does so repeatedly. */
export async function untilNotRequested(page: Page, path: string) {
  const isRequested = () =>
    page.waitForRequest(`**${path}*`, { timeout: 10_000 }).then(
      () => true,
      () => false,
    );
  while (await isRequested());
}
