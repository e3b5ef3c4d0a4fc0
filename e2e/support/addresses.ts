import { test } from '../test';

// What `npm run screenshots -- /meetings /settings` runs.
for (const address of process.env.SCREENSHOT_ADDRESSES?.split(' ') ?? []) {
  test(`${address} with the contents of the ready account`, async ({ page, open, look }) => {
    await open(address, { workspace: true });
    await page.waitForLoadState('networkidle');
    await look(address);
  });
}
