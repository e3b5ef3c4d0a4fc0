import { expect, signIn, test } from './test';

test('a person signs in and is still signed in after a reload', async ({ page, person }) => {
  await page.goto('/');
  await expect(page).toHaveURL('/login');
  await signIn(page, person);

  await expect(page.getByText(person.email)).toBeVisible();
  await page.reload();
  await expect(page.getByText(person.email)).toBeVisible();
});
