/*
 * Journeys through the settings: profile, appearance, data export and account deletion. They act
 * through the dialogs and then compare the screen with what was stored, read by readTable or seen
 * after a reload or on a second device. Failures are arranged beforehand with prepare and
 * 'faults', limited to the test's own user, and the same form is then used again to show that the
 * user can recover.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import { button } from './support/button';
import { readTable } from './support/conversation';
import { openSettings, pressSetting } from './support/settings';
import { expect, expectAccessible, openAs, signIn, test } from './test';

/**
 * Playwright resolves a relative path against the working directory, so the tests have to run from
 * the folder that contains local-service.
 */
const PHOTO = 'local-service/assistant/files/harbour-at-dusk.jpg';

/**
 * The exact name keeps a dialog from matching another one whose title merely contains the same
 * words.
 */
const dialog = (page: Page, name: string) => page.getByRole('dialog', { name, exact: true });
const pressInDialog = (page: Page, question: string, name: string) =>
  dialog(page, question).getByRole('button', { name, exact: true }).click();

async function choosePhoto(page: Page) {
  await button(page, 'Change avatar').last().click();
  // The wait begins before the click, as the chooser's event could otherwise be missed. The remove
  // button then shows that the form has taken the photo.
  const chooser = page.waitForEvent('filechooser');
  await button(page, 'Choose from library').click();
  await (await chooser).setFiles(PHOTO);
  await expect(button(page, 'Remove profile photo')).toBeVisible();
}

test('name and photo change only when saved, and stay in the form if the upload fails', async ({
  page,
  context,
  open,
  prepare,
  look,
}) => {
  const person = await open('/', { name: 'Maya' });
  const uploads: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().includes('/avatars/')) uploads.push(request.url());
  });
  const name = page.getByRole('textbox', { name: 'Display name' });

  await pressSetting(page, 'Edit profile');
  // Spaces at the ends don't count as a change: ' Maya ' equals the stored 'Maya', so there is
  // nothing to save.
  await name.fill(' Maya ');
  await expect(button(page, 'Save changes')).toBeDisabled();
  await name.fill('Abandoned');
  await choosePhoto(page);
  await button(page, 'Cancel').click();
  await pressSetting(page, 'Edit profile');
  await expect(name).toHaveValue('Maya');
  await expect(button(page, 'Remove profile photo')).toBeHidden();

  await name.fill('Maya Lindqvist ');
  await choosePhoto(page);
  await look('profile');
  await expectAccessible(page);
  // Two photos have been chosen by now, one of them cancelled, and neither may have been uploaded
  // before saving.
  expect(uploads).toEqual([]);

  // This makes the photo's upload fail. The fault has to be spent by the next save, because a
  // later one must succeed.
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'POST',
    path: '/backend/sg/storage',
    status: 500,
  });
  await button(page, 'Save changes').click();
  await button(page, 'OK').click();
  // The space at the end is still there, so the form kept exactly what was typed. It is removed
  // only in the stored name, checked further down.
  await expect(name).toHaveValue('Maya Lindqvist ');
  const readProfile = async () =>
    (await readTable<Record<string, string>>(page, person, 'profiles?select=*'))[0];
  // A failed upload must not leave half a change behind: the new name isn't stored without its
  // photo.
  expect(await readProfile()).toMatchObject({ display_name: 'Maya', avatar_url: null });

  // Being offline gets a message of its own, and the form has to survive this second failure too.
  await context.setOffline(true);
  await button(page, 'Save changes').click();
  await pressInDialog(page, 'No connection', 'OK');
  await context.setOffline(false);

  await button(page, 'Save changes').click();
  await pressInDialog(page, 'Success', 'OK');
  const { display_name, avatar_url = '' } = (await readProfile()) ?? {};
  expect(display_name).toBe('Maya Lindqvist');
  expect(avatar_url).toContain(`/avatars/${person.id}/avatar-`);
  // The stored address is fetched as well, since a profile could point to a file that was never
  // uploaded.
  expect((await page.request.get(avatar_url)).headers()['content-type']).toBe('image/jpeg');

  await pressSetting(page, 'Edit profile, Maya Lindqvist');
  const photo = dialog(page, 'Edit profile').locator('img');
  await expect(photo).toBeVisible();
  await button(page, 'Remove profile photo').click();
  await expect(photo).toHaveCount(0);
  await button(page, 'Save changes').click();
  await pressInDialog(page, 'Success', 'OK');
  // Removing the photo also takes effect only with the save, which stores null instead of an
  // address.
  expect((await readProfile())?.avatar_url).toBeNull();
});

test('theme, font and language survive a reload and reach a second device', async ({
  page,
  open,
  prepare,
  browser,
  baseURL,
  look,
}) => {
  const person = await open('/', { workspace: true, name: 'Maya Lindqvist' });
  await openSettings(page);
  await look('settings');
  await expectAccessible(page);
  await button(page, 'Theme, Ember').click();
  const barColor = page.locator('[name="theme-color"]');
  // The colour is read before the choice, so the check needs no fixed value, only a difference.
  const before = (await barColor.getAttribute('content')) ?? '';
  await page.getByRole('radio', { name: 'Select the Sage theme' }).click();
  await expect(barColor).not.toHaveAttribute('content', before);
  await look('theme');
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();

  await pressSetting(page, 'Font settings');
  await page.getByRole('radio', { name: 'Select the Rounded font style' }).click();
  await expect(page.getByText(/^The tide comes in/)).toHaveCSS('font-family', /PlusJakartaSans/);
  await look('font');
  await expectAccessible(page);
  await page.keyboard.press('Escape');

  await pressSetting(page, 'Language');
  await look('language');
  // Two requests will fail, but the second choice of Hindi below has to succeed. The first choice
  // therefore has to use up both failures, although the user sees one message.
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'PATCH',
    path: '/api/user/profile',
    status: 500,
    times: 2,
  });
  await page.getByRole('radio', { name: 'हिन्दी, Hindi' }).click();
  await pressInDialog(page, 'Language', 'OK');
  // A language that couldn't be saved is taken back, so the selection matches the stored profile
  // again.
  await expect(page.getByRole('radio', { name: 'English, English' })).toBeChecked();
  await page.getByRole('radio', { name: 'हिन्दी, Hindi' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();

  // The labels are Hindi for theme, font settings and language, each followed by the current
  // choice. One look at these rows thus checks all three settings.
  async function expectChoices(shown: Page) {
    await openSettings(shown);
    for (const row of ['थीम, हरियाली', 'फ़ॉन्ट सेटिंग, गोलाकार', 'भाषा, हिन्दी'])
      await expect(button(shown, row)).toBeVisible();
  }
  await page.reload();
  await expectChoices(page);

  // A new context shares no cookies or storage with the first, so the choices can reach it only
  // through the account.
  const elsewhere = await browser.newContext({ baseURL, reducedMotion: 'reduce' });
  const secondPage = await elsewhere.newPage();
  await openAs(secondPage, person);
  await expectChoices(secondPage);
  await elsewhere.close();
});

test('the export contains the user’s data, and is available once an hour', async ({ page, open }) => {
  const person = await open('/', { workspace: true });
  await pressSetting(page, 'Download my data');
  const downloading = page.waitForEvent('download');
  await button(page, 'Export').click();
  const download = await downloading;
  expect(download.suggestedFilename()).toBe('marrowtide-export.json');

  // path() waits until the download has finished, so the file is complete when it is read.
  const exported = JSON.parse(await readFile(await download.path(), 'utf8'));
  const chats = await readTable<{ id: string }>(page, person, 'chats?select=id');
  expect(exported.account.email).toBe(person.email);
  // Without this check, an empty export would match an empty list. The match below needs the same
  // number of chats in the same order, but allows further fields in the export.
  expect(chats).not.toEqual([]);
  expect(exported.chats).toMatchObject(chats);

  // The second export follows within the same hour and has to be refused.
  await button(page, 'Download my data').click();
  await button(page, 'Export').click();
  await pressInDialog(page, 'Export limit reached', 'OK');
});

test('a deleted account is signed out even if that request fails, and its password no longer works', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/');
  await pressSetting(page, 'Delete account');
  await button(page, 'Continue').click();
  const phrase = dialog(page, 'Confirm deletion').getByRole('textbox');
  const confirm = () => pressInDialog(page, 'Confirm deletion', 'Delete account');

  // Lower case is refused, while the capitals below are accepted even with spaces around them.
  await phrase.fill('delete my account');
  await look('deletion');
  await confirm();
  await pressInDialog(page, 'Error', 'OK');

  await prepare('POST', 'faults', { for: person.id, path: '/api/user/delete', status: 500 });
  await phrase.fill(' DELETE MY ACCOUNT ');
  await confirm();
  await pressInDialog(page, 'Deletion failed', 'OK');

  // The deletion itself now succeeds and only the sign-out fails. The phrase isn't typed again, so
  // the field must have kept it after the previous failure.
  await prepare('POST', 'faults', { for: person.id, path: '/backend/sg/auth/v1/logout', status: 422 });
  await confirm();
  await expect(page).toHaveURL('/login');
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.reload();
  // Staying on the login screen could have other causes, so the server's answer is checked for the
  // refused password.
  const refusal = page.waitForResponse('**/token?grant_type=password');
  await signIn(page, person);
  expect(await (await refusal).json()).toMatchObject({ code: 'invalid_credentials' });
  await expect(page).toHaveURL('/login');
});
