import { test } from '../test';

// Takes screenshots of the addresses in `npm run screenshots -- /meetings /settings`.
for (const address of process.env.SCREENSHOT_ADDRESSES?.split(' ') ?? []) {
  test(`${address} with the contents of the ready account`, async ({ page, open, look }) => {
    await open(address, { workspace: true });
    await page.waitForLoadState('networkidle');
    await look(address);
  });
}
