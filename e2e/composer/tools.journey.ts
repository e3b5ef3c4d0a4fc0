/*
 * Drives the sheet of tools next to the message field: contexts, meetings, people, skills and the
 * settings of a mode. A typical path starts with `open`, which sets up what the user has, then a
 * typed character or `chooseTool` brings up the sheet, and the test picks rows in it.
 * `sendAndRead` closes the loop: it sends the message and returns the request's content, so a
 * choice is compared with what left the browser. Steps within a test build on each other, since
 * later counts and chips come from earlier clicks, but the tests share no state.
 */
import type { Page } from '@playwright/test';
import {
  chooseTool,
  composerField,
  expectTurnEnded,
  say,
  sendAndRead,
  toolsSheet,
} from '../support/composer';
import { expect, expectAccessible, test } from '../test';

// On a Mac, Option ("Alt") writes characters.
test.use({ userAgent: 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Chrome/140.0.0.0 Safari/537.36' });

test('"@" opens contexts, meetings and people, which are then sent with the message', async ({
  page,
  open,
  look,
}) => {
  await open('/', { contexts: true, connectedApps: true, meetings: { count: 3, people: 45 }, pace: 0 });
  const sheet = toolsSheet(page);
  const rows = sheet.getByRole('checkbox');

  // The "@" in "maya@" follows a letter and stays in the text. The second one follows a space, so
  // it opens the sheet and is taken out of the field.
  await composerField(page).pressSequentially('Ask maya@ @');
  await expect(composerField(page)).toHaveValue('Ask maya@ ');
  await sheet.getByRole('checkbox', { name: 'Coastal navigation' }).click();
  await look('tools contexts');
  await sheet.getByRole('textbox').fill('BOAT');
  // `rows` is looked up anew at each use, so after the search it means the single hit, "Boat
  // papers". Waiting for one row matters, because Playwright refuses to click a locator that
  // matches several elements.
  await expect(rows).toHaveCount(1);
  await rows.click();
  await expectAccessible(page);

  await sheet.getByRole('tab', { name: 'Meetings' }).click();
  // A search belongs to its tab. If "BOAT" were carried over, it would filter the meetings too,
  // and the next click could find no row.
  await expect(sheet.getByRole('textbox')).toHaveValue('');
  await rows.nth(1).click();
  // "All meetings" replaces the single meeting that was chosen just before, so one box is checked
  // afterwards and not two.
  await sheet.getByRole('checkbox', { name: 'All meetings' }).click();
  await expect(sheet.getByRole('checkbox', { checked: true })).toHaveCount(1);
  await look('tools meetings');

  await sheet.getByRole('tab', { name: 'People' }).click();
  await rows.first().click();
  await look('tools people');
  // Created before the scrolling starts, because `waitForRequest` doesn't see requests that were
  // made before it was called.
  const lastPage = page.waitForRequest(/meetings\/people\?page=3/);
  // Keeps turning the wheel, since one turn may not reach the end of what is loaded. A turn can
  // still be under way when the page closes, and its rejected promise would be unhandled without
  // the `catch`.
  const scrolling = setInterval(() => page.mouse.wheel(0, 400).catch(() => {}), 100);
  // The wheel acts on what is under the mouse, so the pointer has to rest on the list.
  await rows.nth(2).hover();
  // `finally` stops the timer after a timeout as well. Otherwise it would go on scrolling for the
  // rest of the run.
  await lastPage.finally(() => clearInterval(scrolling));
  // Two contexts (Coastal navigation and Boat papers), "All meetings" as one, and one person.
  // Together they make the 4 in "View all: 4" below.
  await expect(sheet.getByRole('tab')).toHaveText(['Contexts · 2', 'Meetings · 1', 'People · 1']);

  await sheet.getByRole('button', { name: 'Back' }).click();
  await expect(sheet.getByRole('button', { name: 'Connected tools, 1 connected, 1 pending' })).toBeVisible();
  await look('tools root');
  await expectAccessible(page);
  await sheet.getByRole('button', { name: 'Close' }).click();
  await expect(sheet).toBeHidden();
  await look('source chips');

  await page.getByRole('button', { name: 'View all: 4' }).click();
  await look('sources sheet');
  await page.getByRole('button', { name: 'Remove Coastal navigation' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).click();
  await expect(page.getByRole('button', { name: 'Attached sources: Boat papers' })).toBeVisible();
  // Two contexts were chosen and one was removed, so one id is left. The meetings and the person
  // aren't part of this list.
  expect((await sendAndRead(page)).selectedProjectIds).toHaveLength(1);
});

test('text after "@" or "/" becomes a search, and returns to the field if nothing is chosen', async ({
  page,
  open,
}) => {
  await open('/', { contexts: true, pace: 0 });
  const sheet = toolsSheet(page);
  const field = composerField(page);
  // Each case holds the typed text, the part that becomes the search, and the button that leaves
  // the sheet. In the first, everything up to "5pm " stays in the field and "the office, please"
  // goes to the search.
  for (const [text, search, exit] of [
    ['Move the call to 5pm @ the office, please', 'the office, please', 'Done'],
    ['/image a kite', 'image a kite', 'Close'],
  ] as const) {
    await field.fill('');
    await field.click();
    // Types into whatever has the focus. The letters after the "@" or "/" therefore follow the
    // focus from the field into the search, as they do for a real user.
    await page.keyboard.type(text);
    await expect(sheet.getByRole('textbox')).toHaveValue(search);
    await sheet.getByRole('button', { name: exit }).click();
    await expect(field).toHaveValue(text);
  }

  await field.fill('');
  await field.click();
  await page.keyboard.type('At 5 @');
  // A change of the keyboard layout, a Hindi key that types several characters, an accent before its letter, and Option
  // with "l".
  for (const key of ['Control', 'त्र', 'Dead', 'é', 'Alt', 'ł'])
    await page.evaluate((name) => {
      // Only "ł" is sent with Option held down, so a check that drops every key with a modifier
      // would lose this letter.
      const options = { key: name, altKey: name === 'ł', bubbles: true };
      // The browser inserts no text for a dispatched event, so the letters that are found in the
      // search below were put there by the app.
      document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', options));
    }, key);
  // Of the six keys, "Control", "Dead" and "Alt" are names and add nothing. The other three are
  // text and stay in their order.
  await expect(sheet.getByRole('textbox')).toHaveValue('त्रéł');
  await sheet.getByRole('button', { name: 'Done' }).click();
  await expect(field).toHaveValue('At 5 @त्रéł');

  await field.fill('');
  await field.click();
  await page.keyboard.type('Ask @boat');
  await sheet.getByRole('checkbox', { name: 'Boat papers' }).click();
  await sheet.getByRole('button', { name: 'Done' }).click();
  await expect(sheet).toBeHidden();
  // After a choice, the "@" and its search are used up, and only the text before them stays, with
  // its space.
  await expect(field).toHaveValue('Ask ');

  await field.fill('');
  await field.click();
  await page.keyboard.type('/image a kite');
  await expect(sheet.getByRole('textbox')).toHaveValue('image a kite');
  // The sheet is still open here and the field itself no longer shows the text. The draft has to
  // include the slash and the search, or both would be lost.
  await page.reload();
  await expect(field).toHaveValue('/image a kite');
});

test('the search for a meeting also finds older ones', async ({ page, open }) => {
  await open('/', { meetings: { count: 45 } });
  await chooseTool(page, 'Context');
  const sheet = toolsSheet(page);
  await sheet.getByRole('tab', { name: 'Meetings' }).click();
  await expect(sheet.getByRole('checkbox', { name: 'All meetings' })).toBeVisible();
  await sheet.getByRole('textbox').fill('meeting 45');
  // One row also means that "All meetings" isn't listed beside the hit.
  await expect(sheet.getByRole('checkbox')).toHaveCount(1);
});

test('after choosing something in the tools, the user can type at once', async ({ page, open }) => {
  await open('/', { contexts: true, skills: true });
  await chooseTool(page, 'Context');
  await toolsSheet(page).getByRole('checkbox', { name: 'Boat papers' }).click();
  await toolsSheet(page).getByRole('button', { name: 'Done' }).click();
  await expect(composerField(page)).toBeFocused();

  await page.getByRole('button', { name: 'Attached sources: Boat papers' }).click();
  await page.getByRole('dialog', { name: 'Attached sources' }).getByRole('button', { name: 'Close' }).click();
  // Closing without a new choice has to return the focus too, here and for the skills below.
  await expect(composerField(page)).toBeFocused();

  await chooseTool(page, 'Skills');
  await page.getByRole('dialog', { name: 'Skills' }).getByRole('button', { name: 'Close' }).click();
  await expect(composerField(page)).toBeFocused();
});

test('a user selects three skills for one message, and drafts and saves a new one', async ({
  page,
  open,
  look,
}) => {
  await open('/', { skills: true, pace: 0 });
  const sheet = page.getByRole('dialog', { name: 'Skills' });
  // Matches the start of the name only, because a skill's button may have more text after it. It
  // also finds the sheet's other buttons, such as "Review" and "Discard".
  const skill = (name: string) => sheet.getByRole('button', { name: new RegExp(`^${name}`) });

  await chooseTool(page, 'Skills');
  for (const name of ['house-style', 'tide-check', 'guest-reply']) await skill(name).click();
  // Three skills are the limit for a message, so a fourth can't be pressed until one is given
  // back.
  await expect(skill('meeting-minutes')).toBeDisabled();
  await look('skills armed');
  await skill('guest-reply').click();
  await skill('Create a skill').click();
  await expect(composerField(page)).toHaveValue('Help me write a new skill.');
  await look('skill chips');
  // Three were chosen, "guest-reply" was given back, and "Create a skill" took the free place.
  // This leaves two ids of chosen skills, followed by that of the creator.
  expect((await sendAndRead(page)).skillIds).toEqual([
    expect.any(String),
    expect.any(String),
    'system:skill-creator',
  ]);

  // No step here opens the sheet for the draft. It comes up by itself with the reply.
  await expect(sheet.getByText('Waiting for you')).toBeVisible();
  await look('skill draft');
  await expectAccessible(page);
  await skill('Review').click();
  await expect(sheet.getByText('Keep it under 200 words')).toBeVisible();
  await look('skill review');
  await skill('Close').click();
  await expect(sheet).toBeHidden();
  await look('skill bar');
  // Looked up in the page and not in the sheet, which is closed by now. The draft can be saved
  // without opening it again.
  await page.getByRole('button', { name: 'Save skill' }).click();
  await expect(page.getByText('Waiting for you')).toBeHidden();

  await expectTurnEnded(page);
  await composerField(page).fill('Change the skill');
  // The skills applied to the earlier message alone. The property has to be absent, so an empty
  // list would fail as well.
  expect(await sendAndRead(page)).not.toHaveProperty('skillIds');
  await expect(sheet.getByText('Changes weekly-update, which keeps working')).toBeVisible();
  await skill('Discard').click();
  await expect(sheet.getByText('Waiting for you')).toBeHidden();
  // Discarding drops the proposed change, not the skill that it was meant for.
  await expect(skill('weekly-update')).toBeVisible();
});

/**
 * Without `exact`, Playwright also accepts longer names in any case, such as "Connected tools, 1
 * connected, 1 pending".
 */
const openTools = (page: Page) => page.getByRole('button', { name: 'Tools', exact: true }).click();
const segment = (page: Page, name: string) => toolsSheet(page).getByRole('radio', { name, exact: true });

test('a drafted skill appears only after the open tools are closed', async ({ page, open, prepare }) => {
  // The reply pauses at this step until "go-on" is posted below, which leaves time to open the
  // tools while the skill is still being drafted.
  const person = await open('/', { pace: 0, lingersAt: ['skills.author_draft'] });
  await say(page, 'Draft a skill');
  await page.getByText('Drafting a skill').waitFor();
  await page.getByRole('button', { name: 'Tools', exact: true }).click();
  await expect(toolsSheet(page)).toBeVisible();
  await prepare('POST', 'go-on', { for: person.id });
  await expectTurnEnded(page);
  // A second dialog could come up a little after the turn has ended, and an immediate count would
  // miss it.
  await page.waitForTimeout(1500);
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog', { name: 'Skills' }).getByText('Waiting for you')).toBeVisible();
});

test('in plan mode, the tools set how many questions are asked first', async ({ page, open, look }) => {
  // Users can't choose this mode in the app. It comes from a stored chat or from the user's default.
  await page.route('**/api/user/init*', async (route) => {
    // Takes the server's real answer and changes one field of the profile. The route has to exist
    // before `open`, because the app reads this at its start.
    const init = await (await route.fetch()).json();
    await route.fulfill({ json: { ...init, profile: { ...init.profile, default_chat_mode: 'plan' } } });
  });
  await open();
  await openTools(page);
  await expect(segment(page, 'When it matters')).toBeChecked();
  await segment(page, 'Thorough').click();
  await expect(page.getByText('More questions, tighter plan.')).toBeVisible();
  await look('tools plan depth');
});

test('the tools have a dot while the prompt for an image model is expanded automatically', async ({
  page,
  open,
  look,
}) => {
  await open();
  await chooseTool(page, 'Mode');
  await page.getByRole('button', { name: 'Browse all models' }).click();
  await page.getByRole('dialog', { name: 'Model Switchboard' }).getByRole('textbox').fill('Inkwell');
  await page.getByRole('button', { name: 'Inkwell' }).click();
  await page.getByRole('button', { name: 'Generate image', exact: true }).click();
  // No step has switched the expansion on, so it is the default for this model.
  await expect(page.getByTestId('composer-dot')).toBeVisible();

  await openTools(page);
  await segment(page, 'Off').click();
  await expect(page.getByText('used word for word')).toBeVisible();
  await look('tools expansion');
  // Playwright counts an element that is merely covered by a sheet as visible, so this shows that
  // the dot itself is gone.
  await expect(page.getByTestId('composer-dot')).toBeHidden();
});
