import { expect, type Page } from '@playwright/test';

export type Person = { id: string; email: string; password: string; region: string };

/** Opens an address with this person signed in, as after an earlier visit. Each call counts as another device. */
export async function openAs(page: Page, { email, password, region }: Person, address = '/') {
  // Any page of the service can write to the app's storage.
  await page.goto('/local');
  const answer = await page.request.post(`/backend/${region}/auth/v1/token?grant_type=password`, {
    data: { email, password },
  });
  await expect(answer).toBeOK();
  await page.evaluate(
    ([region, session]) => {
      // These are the keys that src/services/session uses.
      const key = region === 'sg' ? `sb-${location.hostname.split('.')[0]}-auth-token` : `sb-${region}-auth`;
      localStorage.setItem(key, session);
      localStorage.setItem('active_region', region);
    },
    [region, await answer.text()] as const,
  );
  await page.goto(address);
  await expect(page.locator('#splash')).toBeHidden();
}
