/*
 * Journeys through signing in and out, with one user after another, a limited number of devices,
 * and several tabs that share a session. Users come from the person fixture or from prepare, which
 * creates them with the state a test needs. The tests go to an address first and then call signIn,
 * as the sign-in starts from the page that is already open.
 */
import { composerField } from './support/composer';
import { pressSetting } from './support/settings';
import { expect, expectSignedIn, signIn, test } from './test';

test('signing out opens the login screen, and the next user sees nothing of the last one', async ({
  page,
  person,
  prepare,
}) => {
  await page.goto('/');
  await signIn(page, person);
  await pressSetting(page, 'Sign out');
  await page.getByRole('dialog', { name: 'Sign out' }).getByRole('button', { name: 'Sign out' }).click();
  await expect(page).toHaveURL('/login');
  // A reload shows that no stored session brings the user back in.
  await page.reload();
  await expect(page).toHaveURL('/login');

  const next = await prepare<typeof person>('POST', 'users');
  await signIn(page, next);
  await expectSignedIn(page, next);
  await pressSetting(page, 'Edit profile');
  await expect(page.getByText(next.email)).toBeVisible();
  // A count of zero also holds on a page that is still empty, so the new user's address is awaited
  // first.
  await expect(page.getByText(person.email)).toHaveCount(0);
});

test('the requested address opens after the sign-in, also after a reload', async ({ page, person }) => {
  await page.goto('/meetings?from=mail');
  await expect(page.getByRole('button', { name: 'Get started' })).toBeVisible();
  await page.reload();
  await signIn(page, person);
  await expect(page).toHaveURL('/meetings?from=mail');
  await expect(page.getByRole('heading', { name: 'Meetings' })).toBeVisible();
});

test('a device over the limit can be used only after another one was signed out', async ({
  page,
  prepare,
}) => {
  // The limit of one is already used up by the other device, so this sign-in is one too many.
  const person = await prepare<Parameters<typeof signIn>[1]>('POST', 'users', {
    devices: { limit: 1, others: ['Pixel 9'] },
  });
  page.on('dialog', (dialog) => dialog.accept());
  await page.goto('/');
  await signIn(page, person);

  await expect(page.getByRole('heading', { name: 'You’re signed in elsewhere' })).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('button', { name: 'Done' })).toHaveCount(0);

  await page.getByRole('button', { name: 'Sign out device Pixel 9' }).click();
  await page.getByRole('button', { name: 'Use this device' }).click();
  await expect(page.getByRole('heading', { name: 'You’re signed in elsewhere' })).toBeHidden();
  await expectSignedIn(page, person);
});

test('tabs that open at the same time stay signed in, also on a device whose clock is fast', async ({
  page,
  prepare,
}) => {
  const person = await prepare<Parameters<typeof signIn>[1]>('POST', 'users');
  const context = page.context();
  // The browser's clock is two hours ahead of the real one. A token that lives for less than that
  // would look expired if its expiry were compared with this clock.
  await context.clock.setSystemTime(Date.now() + 2 * 3600_000);
  await page.goto('/');
  await signIn(page, person);
  await expect(composerField(page)).toBeVisible();
  const renewals: string[] = [];
  // Listening on the context covers all three tabs, including those opened later. It starts after
  // the sign-in, so only renewals are of interest.
  context.on('request', (request) => {
    if (request.url().includes('grant_type=refresh_token')) renewals.push(request.url());
  });
  const tabs = [page, await context.newPage(), await context.newPage()];
  await Promise.all(tabs.map((tab) => tab.goto('/')));
  for (const tab of tabs) await expect(composerField(tab)).toBeVisible();
  expect(renewals).toEqual([]);

  // The token expires while the device sleeps. The tabs leave the app first, so that no reload interrupts a renewal.
  await Promise.all(tabs.map((tab) => tab.goto('about:blank')));
  // Date.now() runs in the test process and gives real time, so the browser's clock moves from two
  // hours ahead to four, not to six.
  await context.clock.setSystemTime(Date.now() + 4 * 3600_000);
  await Promise.all(tabs.map((tab) => tab.goto('/')));
  for (const tab of tabs) await expect(composerField(tab)).toBeVisible();
  // Three tabs start together with an expired token, yet only one may renew it, and the others
  // have to use the result.
  expect(renewals).toHaveLength(1);
});
