import { say } from './support/composer';
import { pressSetting } from './support/settings';
import { expect, signIn, test } from './test';

test('the keyboard keeps its place through the sign-in, and opens its links', async ({ page, person }) => {
  await page.goto('/login');
  await page.getByRole('button', { name: 'Get started' }).press('Enter');
  await expect(page.locator(':focus')).toContainText('Google');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Google' })).toBeFocused();

  const popup = page.waitForEvent('popup');
  await page.getByRole('link', { name: 'Terms' }).press('Enter');
  await expect(await popup).toHaveURL(/terms/);

  await page.getByRole('button', { name: 'Continue with email' }).press('Enter');
  await page.getByRole('textbox', { name: 'Email' }).fill(person.email);
  const password = page.getByRole('textbox', { name: 'Password' });
  await password.fill('wrong');
  for (const control of [password, page.getByRole('button', { name: 'Sign in', exact: true })]) {
    const refusal = page.waitForResponse(/token/);
    await control.press('Enter');
    await refusal;
    await expect(page.getByRole('alert')).toBeVisible();
    await expect(control).toBeFocused();
  }

  await page.getByRole('switch').press('Space');
  await expect(page.getByRole('switch')).toBeChecked();
});

test('arrows lead through a choice, and Space takes one', async ({ page, person }) => {
  await page.goto('/');
  await signIn(page, person);
  await expect(page).toHaveURL('/');
  await pressSetting(page, 'Theme');
  await page.getByRole('radio', { name: 'Light' }).press('ArrowRight');
  await page.keyboard.press('Space');
  await expect(page.getByRole('radio', { name: 'Dark' })).toBeChecked();
});

test.describe('with a finger', () => {
  test.use({ hasTouch: true });

  test('a small control takes a tap beside it', async ({ page, person }) => {
    await page.goto('/');
    await signIn(page, person);
    await say(page, 'puzzle');
    const disclosure = page.getByRole('button', { name: 'thought', exact: true });
    await expect(page.getByRole('button', { name: 'Copy message' })).toHaveCount(2);
    await disclosure.scrollIntoViewIfNeeded();

    const reach = await disclosure.evaluate((control) => {
      const { x, y, height } = control.getBoundingClientRect();
      const isHit = (above: number) => document.elementFromPoint(x + 20, y + height / 2 - above) === control;
      return { isSmall: height < 30, within: isHit(20), beyond: isHit(24) };
    });
    expect(reach).toEqual({ isSmall: true, within: true, beyond: false });
  });
});
