/*
 * These tests leave a screen while something on it is unfinished or open, and check what becomes
 * of it. A form may ask before it is left, a half-typed name has to survive a detour, and a sheet
 * must not outlive its screen. The ways out differ on purpose: buttons of the app, links, the
 * drawer and the browser's history. None of the tests reloads the page after opening it, so what
 * the app holds in memory is part of what they check.
 */
import { button, topButton } from './support/button';
import { composerField } from './support/composer';
import { goByDrawer } from './support/drawer';
import { followLink } from './support/followLink';
import { chooseCaptions, startCall, typeIntoCall } from './support/liveCall';
import { requestAs } from './support/requestAs';
import { pressSetting } from './support/settings';
import { expect, test } from './test';

test('before the app returns to a call, it asks about an unsaved form', async ({ page, open, look }) => {
  await chooseCaptions(page, 'full');
  await open('/', { liveVoice: 'gemini-live', callHears: [], pace: 0 });
  await startCall(page);
  await typeIntoCall(page, 'Hello');
  // The call goes on behind the other screens, which is why "Open live voice" is offered on the
  // recipe screen later.
  await button(page, 'Go to chat').click();
  await goByDrawer(page, 'Recipes');
  await topButton(page, 'Create Recipe').click();
  const prompt = page.getByRole('textbox', { name: 'Prompt', exact: true });
  await prompt.fill('Half a thought');

  await topButton(page, 'Open live voice').click();
  await look('leaving a recipe for the call');
  // The first answer must change nothing: the text and the address stay as they were.
  await button(page, 'Keep editing').click();
  await expect(prompt).toHaveValue('Half a thought');
  await expect(page).toHaveURL('/recipe/edit/new');

  await topButton(page, 'Open live voice').click();
  await button(page, 'Discard').click();
  await expect(page).toHaveURL('/');
  // The message typed into the call is still shown, so this is the same call and not a new one.
  await expect(page.getByText('Hello', { exact: true })).toBeVisible();
  await button(page, 'End voice session').click();
});

test('running a recipe in a chat doesn’t discard a half-typed name on the screen below', async ({
  page,
  open,
}) => {
  const ownRecipes = [{ title: 'Sum', prompt_template: 'Add it up.' }];
  const person = await open('/', { meetings: { count: 1 }, ownRecipes, pace: 0 });
  const { meetings } = await (await requestAs(page, person, 'GET', '/api/meetings')).json();
  await followLink(page, `/meetings?meetingId=${meetings[0].id}`);
  await page.getByRole('tab', { name: 'Transcript' }).click();
  await topButton(page, /^Edit speaker/).click();
  const name = page.getByRole('textbox', { name: 'Speaker label for this meeting' });
  // The name is deliberately not saved. It exists just in the text field while the test goes
  // elsewhere.
  await name.fill('Ash');

  await followLink(page, '/');
  await goByDrawer(page, 'Recipes');
  await topButton(page, 'Sum').click();
  await topButton(page, 'Run recipe').click();
  await expect(topButton(page, 'Remove recipe')).toBeVisible();
  // The browser needs a moment to report that it has gone back.
  await page.waitForTimeout(500);
  // A dialog here would mean that running the recipe had made the app ask about the unsaved name.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // The test doesn't depend on how many history entries lie in between. Each attempt goes back one
  // step and waits a second for the field, until it is visible.
  await expect(async () => {
    await page.goBack();
    await expect(name).toBeVisible({ timeout: 1000 });
  }).toPass();
  await expect(name).toHaveValue('Ash');
});

test('the sheet of an upcoming meeting closes with its screen', async ({ page, open }) => {
  await open('/', { workspace: true });
  await goByDrawer(page, 'Meetings');
  await topButton(page, /^Crew briefing/).click();
  const sheet = page.getByRole('dialog', { name: 'Upcoming' });
  await expect(sheet).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL('/');
  await goByDrawer(page, 'Meetings');
  // The list has to be drawn before the sheet is checked. Otherwise the check would pass on a
  // screen that is still empty.
  await expect(topButton(page, /^Crew briefing/)).toBeVisible();
  await expect(sheet).toBeHidden();
});

test('the sheet of a setting closes with its screen', async ({ page, open }) => {
  await open('/');
  // Visiting the meetings and going back leaves a forward entry, which the test needs to leave the
  // settings while the sheet is open.
  await goByDrawer(page, 'Meetings');
  await expect(topButton(page, 'New meeting')).toBeVisible();
  await page.goBack();
  await pressSetting(page, 'Theme');
  const sheet = page.getByRole('dialog', { name: /theme/i });
  await expect(sheet).toBeVisible();
  await page.goForward();
  await expect(page).toHaveURL('/meetings');
  await expect(sheet).toBeHidden();
  // Going back must not bring the sheet up again either. The composer shows that the screen has
  // been drawn.
  await page.goBack();
  await expect(composerField(page)).toBeVisible();
  await expect(sheet).toBeHidden();
});
