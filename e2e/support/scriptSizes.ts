/*
 * Downloads each script of the page again and compresses it here, so the sizes don't depend on how
 * the server sends them.
 */
import { gzipSync } from 'node:zlib';
import type { Page } from '@playwright/test';

/** Returns the scripts that the page has loaded, and their size after gzip. */
export async function fetchedScripts(page: Page) {
  // Inline scripts have an empty `src` and drop out.
  const addresses = await page.evaluate(() => [...document.scripts].map(({ src }) => src).filter(Boolean));
  const scripts = await Promise.all(
    addresses.map(async (address) => {
      const code = await (await page.request.get(address)).body();
      // 2500 compressed bytes count as 2.5 kB.
      return { name: address.split('/').at(-1), kB: gzipSync(code, { level: 9 }).length / 1000 };
    }),
  );
  return {
    kB: scripts.reduce((sum, { kB }) => sum + kB, 0),
    list: scripts.map(({ name, kB }) => `${name} ${kB.toFixed(0)} kB`).join(', '),
  };
}
