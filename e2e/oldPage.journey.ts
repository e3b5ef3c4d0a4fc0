import type { Page } from '@playwright/test';
import { drawer, openDrawer } from './support/drawer';
import { publishNewBuild } from './support/newBuild';
import { expect, needsFairWeather, test } from './test';

const goTo = (page: Page, name: string) => drawer(page).getByRole('button', { name, exact: true }).click();
const newVersion = (page: Page) => page.getByText('There is a new version');

test('a screen that can’t be fetched tells a lost line from a new version, which a reload brings', async ({
  page,
  context,
  open,
}) => {
  needsFairWeather('counts on what the host answers');
  await open('/');
  await openDrawer(page);
  await context.setOffline(true);
  await goTo(page, 'Library');
  await expect(page.getByText('Couldn’t load this page')).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByText('Your Library is empty')).toBeVisible();

  // Some hosts respond to every address with the app's page.
  const second = await context.newPage();
  for (const [tab, remains] of [
    [second, { contentType: 'text/html', body: '<!doctype html>' }],
    [page, { status: 404 }],
  ] as const) {
    await tab.goto('/');
    await openDrawer(tab);
    await publishNewBuild(tab, remains);
    await goTo(tab, 'Meetings');
    await expect(newVersion(tab)).toBeVisible();
  }
  await page.getByRole('button', { name: 'Reload' }).click();
  await expect(page.getByRole('tab', { name: 'Past' })).toBeVisible();
  await expect(newVersion(page)).toBeHidden();
});
