/*
 * Chooses a theme and a language, then expects both after a reload and in a new browser context,
 * which shares no storage with the first and can only get them through the user's account.
 */
import { expect, signIn, test } from './test';

test('language and colour theme survive a reload and reach a second session', async ({
  page,
  person,
  browser,
  baseURL,
}) => {
  await page.goto('/');
  await signIn(page, person);
  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('radio', { name: 'Sage' }).click();
  await page.getByRole('radio', { name: 'हिन्दी' }).click();

  const chosenInHindi = async (shown: typeof page) => {
    await expect(shown.getByRole('radiogroup', { name: 'भाषा' })).toBeVisible();
    await expect(shown.getByRole('radio', { name: 'Sage' })).toBeChecked();
  };
  await chosenInHindi(page);
  await page.reload();
  await chosenInHindi(page);

  const elsewhere = await browser.newContext({ baseURL, reducedMotion: 'reduce' });
  const secondPage = await elsewhere.newPage();
  await secondPage.goto('/');
  await signIn(secondPage, person);
  // The second session is already in Hindi, so the button has its Hindi name.
  await secondPage.getByRole('button', { name: 'सेटिंग' }).click();
  await chosenInHindi(secondPage);
  await elsewhere.close();
});
