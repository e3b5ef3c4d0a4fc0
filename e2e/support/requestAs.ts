import type { Page } from '@playwright/test';
import type { Person } from '../test';

/** Sends a request to the service as this person, from another device than the page's. */
export async function requestAs(
  page: Page,
  { email, password, region }: Person,
  method: string,
  path: string,
  data?: unknown,
) {
  const session = await page.request.post(`/backend/${region}/auth/v1/token?grant_type=password`, {
    data: { email, password },
  });
  const headers = { Authorization: `Bearer ${(await session.json()).access_token}` };
  return page.request.fetch(path, { method, headers, data });
}
