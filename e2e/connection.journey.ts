import { expect, expectSignedIn, signIn, test } from './test';

test('a lost connection shows, and goes away with its return', async ({ page, person, context }) => {
  await page.goto('/');
  await signIn(page, person);
  await expectSignedIn(page, person);

  await context.setOffline(true);
  await expect(page.getByText('You’re offline')).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByText('You’re offline')).toBeHidden();
});

test('troubles of the service show until they are put away', async ({ page, person, prepare }) => {
  await prepare('PUT', 'health', {
    for: person.email,
    affectedFeatures: [
      { feature: 'voice', status: 'outage' },
      { feature: 'meetings', status: 'degraded' },
    ],
  });
  await page.goto('/');
  await signIn(page, person);
  // The report of the signed-out start counts for half a minute.
  await expectSignedIn(page, person);

  await expect(page.getByText('1 down, 1 degraded')).toBeVisible();
  await page.getByRole('button', { name: 'More', exact: true }).click();
  await expect(page.getByText('unavailable')).toBeVisible();
  await page.getByRole('button', { name: 'Dismiss alert' }).click();
  await expect(page.getByText('2 features affected')).toBeHidden();
});
