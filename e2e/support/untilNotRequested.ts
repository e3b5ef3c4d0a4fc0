import type { Page } from '@playwright/test';

/**
 * Waits until the app has made no request for this path for ten seconds. After a change, it repeats such requests for a
 * while.
 */
export async function untilNotRequested(page: Page, path: string) {
  const isRequested = () =>
    page.waitForRequest(`**${path}*`, { timeout: 10_000 }).then(
      () => true,
      () => false,
    );
  while (await isRequested());
}
