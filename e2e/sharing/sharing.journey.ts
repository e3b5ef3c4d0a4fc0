/*
 * Journeys through sharing a chat by link and publishing an artifact as a page. Most prepare a
 * canvas with the TIDES artifact, open it as the user and work in one of two sheets: 'Share chat',
 * reached through the drawer, or 'Share asset', reached from the canvas. The results are then
 * checked from outside, by a visitor's tab, a second device or a bare request. Waits for requests,
 * tabs and dialogs are set up before the click that causes them, or the event could be missed.
 */
import type { Page } from '@playwright/test';

import { button, topButton } from '../support/button';
import { expectSaveStatus, prepareCanvas } from '../support/canvas';
import { say } from '../support/composer';
import { drawer, openDrawer } from '../support/drawer';
import { expect, expectAccessible, needsFairWeather, openAs, test } from '../test';

/**
 * The heading gives the tests a text to look for in the opened page. The script touches
 * localStorage, which browsers refuse to a document without an origin of its own, so the page has
 * to show its heading despite such code.
 */
const TIDES = {
  type: 'html',
  title: 'Tide dashboard',
  code: '<h1>High water</h1><script>localStorage.length</script>',
};

/**
 * The chat is found by a name that starts with 'Hello', so one has to exist before this is called.
 * The right click opens the menu that contains 'Share'.
 */
async function openShareSheet(page: Page) {
  await openDrawer(page);
  await drawer(page)
    .getByRole('button', { name: /^Hello/ })
    .click({ button: 'right' });
  await topButton(page, 'Share').click();
  return page.getByRole('dialog', { name: 'Share chat' });
}

test('a chat is shared with a password, which visitors have to enter', async ({
  page,
  person,
  context,
  look,
}) => {
  await openAs(page, person, (await prepareCanvas(page, person, [TIDES])).address);
  await topButton(page, 'Close canvas').click();
  const sheet = await openShareSheet(page);
  const others = sheet.getByText('Other links to this chat still work.');
  await button(sheet, 'Create link').click();
  await expect(sheet.getByText('/share/')).toBeVisible();
  // The note about other links must be absent after the first link and appear with the second.
  await expect(others).toBeHidden();
  await sheet.getByLabel('Password (optional)').fill(' low tide ');
  await button(sheet, 'Expiry: No expiry').click();
  await button(page, '7 days').click();
  // Returns the body that the app sent, so the tests see what was really asked of the server.
  async function create() {
    const creation = page.waitForRequest(
      (request) => request.method() === 'POST' && request.url().endsWith('/share'),
    );
    await button(sheet, 'Create link').click();
    return (await creation).postDataJSON();
  }
  // The password is sent without the spaces around it, and 7 days become 7 × 24 = 168 hours.
  expect(await create()).toEqual({ password: 'low tide', expires_in_hours: 168 });
  await expect(sheet.getByText('Password protected')).toBeVisible();
  await expect(others).toBeVisible();
  await expect(sheet.getByLabel('Password (optional)')).toHaveValue('');
  await look('chat link');
  // The protected link is read now, because the next creation puts another one in its place.
  const link = await sheet.getByText('/share/').innerText();
  // An empty body shows that both the password and the expiry were reset after the previous link.
  expect(await create()).toEqual({});

  const visitor = await context.newPage();
  await visitor.goto(link);
  // The wrong password comes first, which also shows that a visitor can try again on the same
  // page.
  for (const [password, answer] of [
    ['high tide', 'That password is wrong.'],
    ['low tide', 'Hello'],
  ] as const) {
    await visitor.getByLabel('Password').fill(password);
    await button(visitor, 'Open').click();
    await expect(visitor.locator('p, dd').getByText(answer, { exact: true })).toBeVisible();
  }
  await visitor.close();
});

test('a password that was typed for no link is no reason to ask before the page closes', async ({
  page,
  person,
}) => {
  await openAs(page, person, (await prepareCanvas(page, person, [TIDES])).address);
  await topButton(page, 'Close canvas').click();
  const sheet = await openShareSheet(page);
  // dispatchEvent returns false if a listener cancelled the event, which is how a page requests
  // the question. Negated, true means that the browser would ask, and the page needn't be closed
  // to find out.
  const asks = () => page.evaluate(() => !dispatchEvent(new Event('beforeunload', { cancelable: true })));
  await expect.poll(asks).toBe(false);
  await sheet.getByLabel('Password (optional)').fill('low tide');
  await expect.poll(asks).toBe(true);
  // Closing the sheet gives up the typed password, so there is nothing left to lose.
  await button(sheet, 'Close sharing').click();
  await expect.poll(asks).toBe(false);
});

test('no link is offered if the organisation forbids public sharing', async ({ page, open }) => {
  await open('/', { enterprise: { restrict_public_sharing: true } });
  await say(page, 'Hello');
  const sheet = await openShareSheet(page);
  // The explanation is awaited first, as the button would also count as hidden before the sheet
  // has loaded.
  await expect(sheet.getByText(/public sharing/i)).toBeVisible();
  await expect(button(sheet, 'Create link')).toBeHidden();
});

test('an artifact is published, made private, and opened by its route', async ({
  page,
  person,
  context,
  request,
  look,
}) => {
  needsFairWeather('without the response to publishing, the browser can’t open the private page');
  await openAs(page, person, (await prepareCanvas(page, person, [TIDES])).address);
  await topButton(page, 'Share').click();
  const sheet = page.getByRole('dialog', { name: 'Share asset' });
  // Only the start of the name is compared, so a radio may carry further text after its title.
  const choice = (name: string) => sheet.getByRole('radio', { name: new RegExp(`^${name}`) });
  await expect(choice('Dashboards')).toBeChecked();
  await expect(button(sheet, 'Publish and get link')).toBeInViewport();
  await look('before publishing');
  await sheet.getByLabel('Add a tag').fill('Sea');
  await page.keyboard.press('Enter');
  await expect(button(sheet, 'Remove sea')).toBeVisible();
  await button(sheet, 'Publish and get link').click();
  const link = await sheet.getByText('/a/').innerText();
  await expect(page.locator('body > [aria-live]')).toHaveText(`Share link: ${link}`);
  // The last part of the address identifies the page: '/a/xyz' gives 'xyz'. The app's own route,
  // the public address and the update request all end with it.
  const token = link.split('/').at(-1);
  await look('published');
  await expectAccessible(page);

  const door = await context.newPage();
  await door.goto(`/artifact/${token}`);
  // The artifact opens in a new tab, which is returned so that the caller can look into it.
  async function openPage() {
    const opened = context.waitForEvent('page');
    await button(door, 'Open artifact').click();
    return opened;
  }
  const published = await openPage();
  await expect(published.getByRole('heading')).toHaveText('High water');
  // The page's code can't access the app's session.
  expect(await published.evaluate(() => window.origin)).toBe('null');

  await page.bringToFront();
  // The radio could change before the server has answered, so the tests of access wait for the
  // response.
  const change = page.waitForResponse(
    (response) => response.request().method() === 'PATCH' && response.url().endsWith(`/${token}`),
  );
  await choice('Private').click();
  await change;
  await expect(choice('Private')).toBeChecked();
  await expect(sheet.getByText(link)).toBeVisible();
  // The owner can still open the private page through the app, while the bare request below gets
  // 404.
  await expect((await openPage()).getByRole('heading')).toHaveText('High water');
  // The request fixture keeps its own cookies, apart from the browser's, so it stands for someone
  // who isn't signed in.
  const statusForOthers = async () => (await request.get(`/a/${token}`)).status();
  expect(await statusForOthers()).toBe(404);

  await page.bringToFront();
  await choice('Unlisted').click();
  // No response is awaited for this change, so the status is polled until it has taken effect.
  await expect.poll(statusForOthers).toBe(200);
  // The position is taken while the sheet is open, since a closed one has no box. If the fading
  // sheet still took the press, 'Private' would be chosen, and the check for 'Unlisted' after
  // reopening would fail.
  const { x = 0, y = 0 } = (await choice('Private').boundingBox()) ?? {};
  await button(sheet, 'Close').click();
  // The sheet is still fading out. This press is meant for the screen below.
  await page.mouse.click(x + 20, y + 20);
  await topButton(page, 'Share').click();
  await expect(choice('Unlisted')).toBeChecked();
  await choice('Private').click();
  await expect(sheet.getByText('Links you shared earlier no longer open for anyone else')).toBeVisible();
  await look('earlier links closed');
  expect(await statusForOthers()).toBe(404);
});

test('a page that was published on one device can be made private on another', async ({
  page,
  person,
  browser,
  baseURL,
  request,
}) => {
  const { address } = await prepareCanvas(page, person, [TIDES]);
  // Signs the same user in on the given page, opens the same canvas and returns its share sheet.
  const device = async (here: Page) => {
    await openAs(here, person, address);
    await topButton(here, 'Share').click();
    return here.getByRole('dialog', { name: 'Share asset' });
  };
  const laptop = await device(page);
  await button(laptop, 'Publish and get link').click();
  const token = (await laptop.getByText('/a/').innerText()).split('/').at(-1);
  const statusForOthers = async () => (await request.get(`/a/${token}`)).status();
  expect(await statusForOthers()).toBe(200);
  await button(laptop, 'Close').click();
  // The second device loads the canvas from the server, so the first one has to finish saving
  // before it opens.
  await expectSaveStatus(page, 'Saved');

  // browser.newPage creates a context of its own, so this device knows nothing of the first one's
  // storage. Closing the page also closes that context.
  const other = await browser.newPage({ baseURL, reducedMotion: 'reduce' });
  const phone = await device(other);
  await phone.getByRole('radio', { name: /^Private/ }).click();
  await expect(phone.getByText('Links you shared earlier no longer open for anyone else')).toBeVisible();
  expect(await statusForOthers()).toBe(404);
  await other.close();
});

test('the browser asks before the tags in the share sheet are lost', async ({ page, person }) => {
  await openAs(page, person, (await prepareCanvas(page, person, [TIDES])).address);
  await topButton(page, 'Share').click();
  const sheet = page.getByRole('dialog', { name: 'Share asset' });
  await sheet.getByLabel('Add a tag').fill('Sea');
  // Browsers ask before leaving only if the user has interacted with the page, which this key
  // press does.
  await page.keyboard.press('Enter');
  await expect(button(sheet, 'Remove sea')).toBeVisible();
  const question = page.waitForEvent('dialog');
  // This never finishes, as cancelling the question keeps the page.
  void page.goBack({ timeout: 1000 }).catch(() => {});
  // Navigation stands still until the question is answered, so going back isn't awaited above.
  // Dismissing means staying, and the tag must still be there.
  await (await question).dismiss();
  await expect(button(sheet, 'Remove sea')).toBeVisible();
});
