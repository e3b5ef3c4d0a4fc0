import { expect, type Page } from '@playwright/test';

export type Person = { id: string; email: string; password: string; region: string };

/** Opens an address with this person signed in already. Each call counts as another device. */
export async function openAs(page: Page, { email, password, region }: Person, address = '/') {
  // The app's storage belongs to the origin, so any page of the service can write to it.
  await page.goto('/local');
  const response = await page.request.post(`/backend/${region}/auth/v1/token?grant_type=password`, {
    data: { email, password },
  });
  await expect(response).toBeOK();
  await page.evaluate(
    ([region, session]) => {
      // The keys under which src/services/session stores a session.
      const key = region === 'sg' ? `sb-${location.hostname.split('.')[0]}-auth-token` : `sb-${region}-auth`;
      localStorage.setItem(key, session);
      localStorage.setItem('active_region', region);
    },
    [region, await response.text()] as const,
  );
  await page.goto(address);
  await expect(page.locator('#splash')).toBeHidden();
}
