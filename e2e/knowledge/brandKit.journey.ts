/*
 * Walks through the brand kit screens in a browser, once as an owner who edits and deletes a kit,
 * once with saves that fail or hang, and once as an invited guest. Every test opens its own
 * contexts and creates its own kit through `createKit`, so none depends on what another left
 * behind. Editors are entered from the kit's page and left with Back; edits are made without
 * pressing a save button, so a reload or a fresh visit proves what was stored. The helpers wait
 * for the screen to change before the next step acts on it.
 */
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { openContext, pickFiles } from '../support/contexts';
import { expect, expectAccessible, openAs, test } from '../test';

const LOGO =
  '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 2 2"><circle cx="1" cy="1" r="1" fill="teal"/></svg>';

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
/**
 * Playwright ignores `exact` for a regular expression. /^Lora/ therefore matches a name that goes
 * on after the font's name, while a string such as 'Large' must match the whole name.
 */
const radio = (page: Page, name: string | RegExp) => page.getByRole('radio', { name, exact: true });
/**
 * The filter drops matches that are in the DOM but not displayed. Without it, a hidden duplicate
 * would make a check such as toBeVisible() fail for matching two elements.
 */
const shown = (page: Page, text: string) => page.getByText(text, { exact: true }).filter({ visible: true });

/**
 * Only for actions that close the dialog: the wait keeps the next step from acting while the
 * dialog still covers the page.
 */
async function choose(page: Page, action: string) {
  await button(page.getByRole('dialog'), action).click();
  await expect(page.getByRole('dialog')).toBeHidden();
}

/**
 * The Identity button stands on the kit's page, so seeing it proves that the editor has closed. If
 * Back opens a question about unsaved changes instead, this fails.
 */
async function leaveEditor(page: Page) {
  await topButton(page, 'Back').click();
  await expect(button(page, 'Identity')).toBeVisible();
}

/** Creates a brand kit for a context, and returns its path on the service. */
async function createKit(page: Page) {
  const id = await openContext(page, 'Harbour festival', 'Brand Kit');
  await topButton(page, 'Create Brand Kit').click();
  await expect(button(page, 'Identity')).toBeVisible();
  return `/api/contexts/${id}/brand-kit`;
}

test('a brand kit is edited through every editor, and deleted', async ({ page, open, look }) => {
  await open('/projects', { contexts: true });
  await createKit(page);

  await button(page, 'Identity').click();
  await field(page, 'Name').fill('  Harbour  ');
  await field(page, 'Description').fill('Boats and brass bands');
  await leaveEditor(page);

  await button(page, 'Logos').click();
  await pickFiles(page, { 'Photo.bmp': 'x' }, 'Upload logo');
  await expect(shown(page, 'Unsupported file')).toBeVisible();
  await topButton(page, 'OK').click();
  // The count is checked after each upload, so the second file is picked only once the first logo
  // is there. Going from 1 to 2 also shows that the second upload fills a free slot and doesn't
  // replace the first.
  for (const count of [1, 2]) {
    await pickFiles(page, { 'Logo.svg': LOGO }, 'Upload logo');
    await expect(button(page, 'Replace logo')).toHaveCount(count);
  }
  await look('brand logos');
  await topButton(page, 'Remove logo').click();
  await topButton(page, 'Remove').click();
  // Two uploads less one removal leave one logo, so four of the five slots can take an upload. The
  // summary "1 of 5 added" after the reload checks the same state.
  await expect(button(page, 'Upload logo').and(page.locator(':not([aria-disabled])'))).toHaveCount(4);
  await leaveEditor(page);

  await button(page, 'Colors').click();
  await button(page, 'Background, Not set').click();
  await choose(page, 'Use color');
  await button(page, 'Primary, Not set').click();
  await look('brand colour picker');
  await field(page, 'Hex code').fill('f0');
  await expect(button(page, 'Use color')).toBeDisabled();
  await field(page, 'Hex code').fill('f00');
  await page.getByRole('slider', { name: 'Brightness' }).press('PageDown');
  // Pure red on white reaches only about 4.0:1, below the 4.5:1 that AA asks for normal text.
  // PageDown darkens it; at 90% brightness it is #E60000, with a luminance of about 0.168, and
  // 1.05 / (0.168 + 0.05) gives 4.81.
  await expect(shown(page, 'AA · 4.81:1')).toBeVisible();
  await expectAccessible(page);
  await choose(page, 'Use color');
  await button(page, 'Add chart color').click();
  await page.getByRole('slider', { name: 'Saturation' }).click({ position: { x: 1, y: 20 } });
  await choose(page, 'Use color');
  // The click landed one pixel from the slider's left edge, where hardly any saturation is left,
  // hence three equal channels. The expected value depends on that pixel position, so a changed
  // slider layout can change it.
  await expect(button(page, 'Series 1, #F1F1F1')).toBeVisible();
  // Clearing the background leaves Primary and Series 1, which is why the summary later says
  // "Colors set: 2".
  await button(page, 'Background, #FFFFFF').click();
  await choose(page, 'Clear color');
  await expect(button(page, 'Background, Not set')).toBeVisible();
  await look('brand colours');
  await leaveEditor(page);

  await button(page, 'Typography').click();
  await button(page, 'Choose Heading font').click();
  await look('brand font picker');
  await radio(page, /^Fira Code/).click();
  await expect(shown(page, 'Preview unavailable')).toBeVisible();
  await radio(page, /^Lora/).click();
  // The family name carries the weight, so the computed style tells which weight a sample asks
  // for: Lora_400 here, and Lora_700 once Bold is pressed.
  await expect(shown(page, 'Every brand has a story')).toHaveCSS('font-family', /Lora_400/);
  await choose(page, 'Use font');
  await button(page, 'Heading, Weight: Bold').click();
  await expect(shown(page, 'Brand voice in motion').first()).toHaveCSS('font-family', /Lora_700/);
  await expectAccessible(page);
  await look('brand typography');
  await leaveEditor(page);

  await button(page, 'Voice').click();
  await button(page, 'Warm').click();
  // Warm is already chosen, so the same word in lower case and with spaces must not count again.
  // Together with Salty that makes the two traits in the summary.
  await field(page, 'Tone').fill(' warm ');
  await field(page, 'Tone').press('Enter');
  await field(page, 'Tone').fill('Salty');
  await field(page, 'Tone').press('Enter');
  await look('brand voice');
  await radio(page, 'Technical').click();
  await leaveEditor(page);

  await button(page, 'Layout').click();
  await radio(page, 'Large').click();
  await expect(field(page, 'Radius (px)')).toHaveValue('12');
  // 100 is above the largest radius the field accepts, so it is brought down to 64.
  await field(page, 'Radius (px)').fill('100');
  await expect(field(page, 'Radius (px)')).toHaveValue('64');
  await expectAccessible(page);
  await look('brand layout');
  await leaveEditor(page);

  await page.reload();
  for (const summary of [
    '1 of 5 added',
    'Colors set: 2',
    'Lora',
    'Tone traits: 2',
    'Standard · Large · Soft',
  ])
    await expect(shown(page, summary)).toBeVisible();
  await expect(shown(page, 'Boats and brass bands')).toHaveCount(2);
  await look('brand kit');

  await button(page, 'Delete brand kit').click();
  await topButton(page, 'Delete').click();
  await expect(button(page, 'Create brand kit')).toBeVisible();
  await look('no brand kit');
});

test('the app asks before unsaved changes are lost', async ({ page, open, prepare, look }) => {
  const person = await open('/projects', { contexts: true });
  const path = await createKit(page);
  const sheet = page.getByRole('dialog');

  // The fault has to outlast every save the app attempts, so it covers 100 requests and is lifted
  // explicitly below. It is limited to PUT, so reading the kit still works.
  await prepare('POST', 'faults', { for: person.id, method: 'PUT', path, status: 500, times: 100 });
  await button(page, 'Identity').click();
  await field(page, 'Description').fill('Second try');
  await expect(shown(page, 'Your changes weren’t saved.')).toBeVisible();
  // `leaveEditor` can't be used here, because the question keeps the editor open.
  await topButton(page, 'Back').click();
  await expect(button(sheet, 'Try again')).toBeVisible();
  await look('brand unsaved');
  await prepare('DELETE', `faults?for=${person.id}`);
  await choose(page, 'Try again');
  await expect(button(page, 'Identity')).toContainText('Second try');

  await button(page, 'Identity').click();
  // A blank name can't be saved, so trying again is disabled and only keeping or discarding
  // remains. Both are tried: the first must stay on the kit's address, the second must leave it.
  await field(page, 'Name').fill(' ');
  await page.evaluate(() => history.back());
  await expect(button(sheet, 'Try again')).toBeDisabled();
  await choose(page, 'Keep editing');
  await expect(page).toHaveURL(/brand-kit$/);
  await page.evaluate(() => history.back());
  await button(sheet, 'Discard changes').click();
  await expect(page).toHaveURL(/\/project\//);

  // Delays saving until the user has tried to leave.
  await topButton(page, 'Edit Brand Kit').click();
  await button(page, 'Identity').click();
  // The promise runs its callback at once, so `release` is the real resolver before anything can
  // call it. The empty function only gives the variable a value for the type checker.
  let release = () => {};
  const isReleased = new Promise<void>((resolve) => {
    release = resolve;
  });
  // Requests to the kit's path wait until `release` is called; later ones pass straight through,
  // as the promise is then resolved.
  await page.route(`**${path}`, (route) => isReleased.then(() => route.continue()));
  await field(page, 'Name').fill('Cut short');
  await page.evaluate(() => history.back());
  await expect(page.getByLabel('Saving', { exact: true })).toBeVisible();
  await expect(page).toHaveURL(/brand-kit$/);
  release();
  await expect(page).toHaveURL(/\/project\//);
  // /api/contexts/<id>/brand-kit becomes /context/<id>/brand-kit, the kit's page. Loading it
  // afresh shows that the delayed save arrived.
  await page.goto(path.replace('/api/contexts', '/context'));
  await expect(shown(page, 'Cut short')).toBeVisible();
});

test('a guest can read the brand kit but not change it', async ({
  page,
  open,
  person: guest,
  browser,
  baseURL,
}) => {
  await open('/projects', { contexts: true });
  await createKit(page);
  const address = page.url();
  await topButton(page, 'Back').click();
  await topButton(page, 'Manage sharing').click();
  await field(page, 'Email addresses to invite').fill(guest.email);
  await topButton(page, 'Send invitation').click();
  await expect(topButton(page, `Manage access of ${guest.email}`)).toBeVisible();

  // A page made by the browser itself gets its own cookies and storage, so the guest's session
  // doesn't replace the owner's.
  const guestPage = await browser.newPage({ baseURL });
  await openAs(guestPage, guest, new URL(address).pathname);
  await expect(guestPage.getByRole('switch')).toBeDisabled();
  await expect(button(guestPage, 'Delete brand kit')).toBeHidden();
  await button(guestPage, 'Identity').click();
  await expect(field(guestPage, 'Name')).not.toBeEditable();
  await leaveEditor(guestPage);
  await button(guestPage, 'Colors').click();
  await expect(button(guestPage, 'Primary, Not set')).toBeDisabled();
  await guestPage.close();
});
