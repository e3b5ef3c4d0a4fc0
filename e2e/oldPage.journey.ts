/*
 * Checks what the app says when the code of a screen can't be fetched, first without a connection
 * and then after a new build has replaced the old files. The app has to be running before either
 * happens, because a page that loads afterwards would simply get the current files.
 */
import type { Page } from '@playwright/test';
import { drawer, openDrawer } from './support/drawer';
import { publishNewBuild } from './support/newBuild';
import { expect, needsFairWeather, test } from './test';

const goTo = (page: Page, name: string) => drawer(page).getByRole('button', { name, exact: true }).click();
const newVersion = (page: Page) => page.getByText('There is a new version');

test('if a screen can’t be loaded, the app says whether the connection is lost or a new version needs a reload', async ({
  page,
  context,
  open,
}) => {
  needsFairWeather('needs the host’s own responses');
  await open('/');
  await openDrawer(page);
  await context.setOffline(true);
  await goTo(page, 'Library');
  await expect(page.getByText('Couldn’t load this page')).toBeVisible();
  await context.setOffline(false);
  // The screen appears without another click, so the app has to retry by itself once the
  // connection is back.
  await expect(page.getByText('Your Library is empty')).toBeVisible();

  // For a missing script, some hosts respond with the app's HTML page instead of an error.
  const second = await context.newPage();
  // The main page comes last, because the reload after the loop is tried there.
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
