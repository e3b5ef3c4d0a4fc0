/*
 * Writes and changes recipes in the editor, with an eye on text that must not get lost or be
 * replaced. The editor leads from the prompt to the variables and on to a last screen, where the
 * recipe is saved. Meanwhile the unsaved state is kept as a draft in localStorage, which saving or
 * discarding deletes, and the journeys read that storage to know when this has happened. Failures
 * are arranged for one user through prepare, and a slow connection by holding back requests in the
 * page.
 */
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { composerField } from '../support/composer';
import { readTable } from '../support/conversation';
import { followLink } from '../support/followLink';
import { requestAs } from '../support/requestAs';
import { expect, expectAccessible, needsFairWeather, test } from '../test';

const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });
/**
 * Finds the draft by the beginning of its key and returns the stored text as it is, or null if
 * there is none. The callback runs in the browser, so it can't use constants of this module.
 */
const storedDraft = (page: Page) =>
  page.evaluate(
    () =>
      Object.entries(localStorage).find(([key]) => key.startsWith('marrowtide_recipe_draft'))?.[1] ?? null,
  );

test('a recipe is written from a template, resumed after a reload, saved, edited and shared', async ({
  page,
  context,
  open,
  look,
}) => {
  // Without these permissions, the journey couldn't read the copied link back from the clipboard.
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await open('/recipe/edit/new');
  await expect(button(page, 'Next: variables')).toBeDisabled();
  await button(page, 'Templates').click();
  await look('templates');
  await button(page, /^Blog writer/).click();
  await expect(field(page, 'Prompt')).toHaveValue(/blog post about "\{\{topic\}\}"/);
  await look('prompt');
  await button(page, 'Next: variables').click();

  await expect(page.getByText('4 variables detected')).toBeVisible();
  await button(page, 'Select').click();
  // After a click on the plus, the next option can be typed at once.
  await field(page, 'Add option').fill('Long');
  await button(page, 'Add option').click();
  // Types with the keyboard because fill() would focus the field itself and hide a lost focus. The
  // comma is part of the option and must not split it in two.
  await page.keyboard.type('Short, to the point');
  await expect(field(page, 'Add option')).toHaveValue('Short, to the point');
  await look('variables');
  // The second option was typed but not added with the plus. Going on must keep it, which the
  // button "Remove Short, to the point" proves after the reload.
  await button(page, 'Next: review').click();
  await look('review');
  await page.getByRole('radio', { name: /^Deep Think/ }).click();
  await expect(page.getByText('Smart selection')).toBeHidden();
  await button(page, 'Basic information').click();
  await field(page, 'Title *').fill('Weekly post');
  await button(page, /^Icon:/).click();
  await look('icons');
  await button(page, 'Choose icon: 🚀').click();
  await expect(button(page, 'Choose icon: 🚀')).toBeHidden();
  await look('basics');
  await expectAccessible(page);
  // The draft is written with some delay, and a reload before that would test nothing. The icon
  // was the last change, so once its name is in the draft, the earlier changes are too.
  await expect.poll(() => storedDraft(page), { timeout: 15_000 }).toContain('rocket');

  await page.reload();
  const question = page.getByText('Resume your draft?');
  await expect(question).toBeVisible();
  // The question must not appear on another screen.
  await followLink(page, '/');
  await expect(composerField(page)).toBeVisible();
  await expect(question).toBeHidden();
  // The question was left unanswered, so it has to come back together with the editor.
  await page.goBack();
  await expect(question).toBeVisible();
  // The key was meant for the text field, and must not answer the question.
  await page.keyboard.press('Space');
  // A click beside the question must not answer it either, or "Resume" would be gone in the next
  // line.
  await page.mouse.click(5, 5);
  await button(page, 'Resume').click();
  await button(page, 'Next: variables').click();
  await expect(button(page, 'Remove Short, to the point')).toBeVisible();
  await button(page, 'Next: review').click();
  await expect(page.getByRole('radio', { name: /^Deep Think/ })).toBeChecked();
  await button(page, 'Save Recipe').click();
  await expect(page.getByRole('heading', { name: 'Weekly post is saved' })).toBeVisible();
  await expect(page.getByText('🚀')).toBeVisible();
  // Once the recipe is saved, a leftover draft would offer outdated text the next time.
  await expect.poll(() => storedDraft(page)).toBeNull();
  await expect(page.getByText('Creating cover…')).toBeHidden({ timeout: 20_000 });
  await button(page, 'Try it now').click();
  await expect(page.getByRole('heading', { name: 'Weekly post', exact: true })).toBeVisible();
  await expect(button(page, 'Reasoning')).toBeVisible();
  // This choice is checked again at the end of the journey, after the recipe was edited and
  // published.
  await page.getByRole('radio', { name: 'Short, to the point' }).click();

  await button(page, 'More recipe actions').click();
  await page.getByRole('dialog').getByText('Edit recipe').click();
  await button(page, 'Amend').click();
  // The braces introduce a new variable, so the four detected before become five.
  await page.getByRole('textbox', { name: /^e\.g\., Make it shorter/ }).fill('Sign it as {{author}}.');
  await look('amend');
  await button(page, 'Apply changes').click();
  await expect(field(page, 'Prompt')).toHaveValue(/Sign it as \{\{author\}\}\.$/, { timeout: 20_000 });
  await button(page, 'Next: variables').click();
  await expect(page.getByText('5 variables detected')).toBeVisible();
  // Analysing the amended prompt must add the new variable without dropping the options that were
  // entered by hand.
  await expect(button(page, 'Remove Short, to the point')).toBeVisible();
  await button(page, 'Next: review').click();
  await page.getByRole('radio', { name: /^Unlisted/ }).click();
  await button(page, 'Update Recipe').click();
  await expect(page.getByRole('heading', { name: 'Weekly post is published' })).toBeVisible();
  await look('published');
  await button(page, 'Share link').click();
  // Reads the clipboard anew at each call, because the link arrives there some time after the
  // click.
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  await expect.poll(copied).toMatch(/\/r\/weekly-post.*\?source=share-link$/);
  const link = await copied();
  // Fetches the page without running its scripts, so the prompt has to be in the HTML that the
  // server sends.
  expect(await (await page.request.get(link)).text()).toContain('Sign it as');

  // "View" returns to the recipe's screen, with everything that was filled in there.
  await button(page, /^View\. /).click();
  await expect(page.getByRole('group', { name: 'Author', exact: true })).toBeVisible();
  await expect(page.getByRole('radio', { name: 'Short, to the point' })).toBeChecked();
  // Empties the clipboard, because the link copied earlier would otherwise satisfy the last check
  // at once.
  await page.evaluate(() => navigator.clipboard.writeText(''));
  await button(page, 'Share recipe').click();
  await button(page, 'Copy').click();
  await expect.poll(copied).toBe(link);
});

test('a recipe can be written and used even if its analysis fails', async ({ page, open, prepare, look }) => {
  const prompt = 'Suggest a quick dinner with {{main_ingredient}} for tonight';
  const { id } = await open('/recipe/edit/new', { contexts: true });
  // With 20 failures each, repeated attempts fail as well, and the journey sees how the app copes
  // without an answer.
  for (const call of ['analyze', 'optimize']) {
    await prepare('POST', 'faults', { for: id, path: `/api/recipes/${call}`, status: 503, times: 20 });
  }
  await field(page, 'Prompt').fill(prompt);
  await button(page, 'Build').click();
  await expect(page.getByText('Couldn’t improve the prompt. Your text is unchanged.')).toBeVisible();
  await button(page, 'OK').click();
  await expect(field(page, 'Prompt')).toHaveValue(prompt);

  await button(page, 'Next: variables').click();
  // With the analysis failing, the variable has to be found in the prompt itself, and its label
  // made from its name: main_ingredient becomes "Main ingredient".
  await expect(field(page, 'Display label')).toHaveValue('Main ingredient');
  // Deletes the variable but not its placeholder. There is nothing left to fill in, so the
  // composer receives the prompt below word for word, braces included.
  await button(page, 'Delete variable main_ingredient').click();
  // The filter asks for a button that shows the word as text, not one that only has it in its
  // label.
  await button(page, 'Remove').filter({ hasText: 'Remove' }).click();
  await expect(page.getByText('No variables')).toBeVisible();
  await button(page, 'Next: review').click();
  await page.getByRole('radio', { name: 'Agent', exact: true }).click();
  await button(page, /^Model:/).click();
  await look('agent models');
  await page.getByRole('radio', { name: 'Choose GPT 5.4 Mini' }).click();
  await expect(button(page, 'Model: GPT 5.4 Mini')).toBeVisible();
  await page.getByRole('radio', { name: 'Regular', exact: true }).click();
  await button(page, 'Choose contexts').click();
  await page.getByRole('checkbox', { name: 'Boat papers' }).click();
  await look('contexts');
  await topButton(page, 'Close').click();
  // The button changes its name once a context is chosen. Waiting for that makes sure that the
  // choice is part of what is saved.
  await button(page, 'Edit contexts').waitFor();
  await button(page, 'Save Recipe').click();
  await button(page, 'Try it now').click();
  await expect(composerField(page)).toHaveValue(prompt);
  await expect(page.getByText('Boat papers')).toBeVisible();
});

test('if a prompt can’t be changed, the app says so even after the sheet was closed', async ({
  page,
  open,
  prepare,
}) => {
  needsFairWeather('a failed change isn’t repeated');
  const person = await open('/recipes', { recipes: true });
  await button(page, /^Edit/).first().click();
  await button(page, 'Amend').click();
  await page.getByRole('textbox', { name: /^e\.g\., Make it shorter/ }).fill('Shorter');
  // The delay of two seconds leaves time to close the sheet before the failure arrives, so the
  // message has to appear without it.
  await prepare('POST', 'faults', {
    for: person.id,
    path: '/api/recipes/optimize',
    delay: 2000,
    status: 400,
    times: 2,
  });
  await button(page, 'Apply changes').click();
  await page.keyboard.press('Escape');
  await expect(button(page, /^Appl/)).toBeHidden();
  await expect(page.getByText('Couldn’t improve the prompt. Your text is unchanged.')).toBeVisible();
  await button(page, 'OK').click();
});

test('a recipe that can’t be loaded isn’t shown as an empty one', async ({ page, open }) => {
  // The id has the right form but belongs to no recipe. An empty form would look like the recipe
  // itself, so the prompt field must not be there at all.
  await open('/recipe/edit/00000000-0000-4000-8000-000000000000');
  await expect(page.getByText('Couldn’t load this recipe')).toBeVisible();
  await expect(field(page, 'Prompt')).toBeHidden();
});

test('unsaved changes of a recipe can be resumed after a reload', async ({ page, open }) => {
  await open('/recipes', { ownRecipes: [{ title: 'Sum', prompt_template: 'Add it up, please.' }] });
  await button(page, 'Edit recipe').click();
  await field(page, 'Prompt').fill('Add it up, and tell me why.');
  // Reloads right after typing, without waiting for the draft as the first journey does. The app
  // therefore has to store the last change when the page goes away, at the latest.
  await page.reload();
  await button(page, 'Resume').click();
  await expect(field(page, 'Prompt')).toHaveValue('Add it up, and tell me why.');
});

test('the editor opens with what was saved elsewhere meanwhile, or on a bad connection with the older recipe', async ({
  page,
  open,
}) => {
  needsFairWeather('the older recipe is also shown if a request fails');
  const person = await open('/recipes', { ownRecipes: [{ title: 'Sum', prompt_template: 'Monday' }] });
  // Takes over the page's clock, so that minutes can pass at once further down.
  await page.clock.install();
  await button(page, 'Sum').click();
  const path = `recipes?user_id=eq.${person.id}`;
  // Changes the recipe by a direct request, so the open page doesn't learn of it. Opens the editor
  // only after the new prompt can be read back and the page's clock has moved on by three minutes.
  async function editAfterSaveElsewhere(prompt_template: string) {
    await button(page, 'More recipe actions').waitFor();
    await requestAs(page, person, 'PATCH', `/backend/${person.region}/rest/v1/${path}`, { prompt_template });
    await expect.poll(() => readTable(page, person, path)).toMatchObject([{ prompt_template }]);
    // Until then, the cached recipe counts as current.
    await page.clock.fastForward('03:00');
    await button(page, 'More recipe actions').click();
    await page.getByRole('dialog').getByText('Edit recipe').click();
  }
  // The pattern allows a single part after /recipe/, so it doesn't match the editor's own address.
  // If the editor asked about unsaved changes, the address would stay and this would fail.
  async function leave() {
    await button(page, 'Back').click();
    await expect(page).toHaveURL(/\/recipe\/[^/]+$/);
  }
  await editAfterSaveElsewhere('Tuesday');
  await expect(field(page, 'Prompt')).toHaveValue('Tuesday');
  await leave();

  let respond = () => {};
  // Every request that matches the route below waits for this one promise. Its callback runs at
  // once, so respond is set before anything can call it.
  const isConnectionBack = new Promise<void>((resolve) => {
    respond = resolve;
  });
  // Added only after the first round, which needs a working connection. From here on, the page's
  // requests for recipes wait until respond() is called.
  await page.route('**/rest/v1/recipes?*', (route) => isConnectionBack.then(() => route.continue()));
  await editAfterSaveElsewhere('Wednesday');
  // "Wednesday" is already stored, but its response is held back, so the editor has to open with
  // the last version it knows.
  await expect(field(page, 'Prompt')).toHaveValue('Tuesday');
  // Listens before the request is let go. Waiting for finished() makes sure that the newer recipe
  // has arrived completely before the editor is left.
  const response = page.waitForResponse('**/rest/v1/recipes?*');
  respond();
  await (await response).finished();
  // The author hasn't changed anything, so leaving asks nothing.
  await leave();
});

test('a changed prompt is analysed again, the chosen goal is saved, and a discarded draft is deleted', async ({
  page,
  open,
  look,
}) => {
  const person = await open('/recipes');
  await button(page, 'Create Recipe').first().click();
  // Waits for a variable that belongs to the chosen template. In the second call, this shows that
  // the new prompt was analysed and the blog's result wasn't used again.
  async function analyze(template: RegExp, variable: RegExp) {
    await button(page, 'Templates').click();
    await button(page, template).click();
    await button(page, 'Next: variables').click();
    await button(page, variable).waitFor();
  }
  await analyze(/^Blog writer/, /^\{\{topic/);
  // The last "Back" returns to the prompt, where the next call needs "Templates".
  await button(page, 'Back').last().click();
  await analyze(/^Code reviewer/, /^\{\{code/);
  await button(page, 'Next: review').click();
  await page.getByRole('radio', { name: /^Images/ }).click();
  await page.getByRole('radio', { name: 'Agent', exact: true }).click();
  // Going to "Agent" and back must not lose the goal chosen before.
  await page.getByRole('radio', { name: 'Regular', exact: true }).click();
  await expect(page.getByRole('radio', { name: /^Images/ })).toBeChecked();
  await look('goal');
  await button(page, 'Save Recipe').click();
  await page.getByRole('heading', { name: /is saved$/ }).waitFor();
  const [saved] = await readTable(page, person, `recipes?user_id=eq.${person.id}`);
  // Neither a title nor a model was entered in this journey, so both have to be filled in by the
  // app, and the title has to fit the second template.
  expect(saved).toMatchObject({ title: /code/i, output_type: 'image', model_id: expect.any(String) });

  await page.goto('/recipes');
  await button(page, 'Create Recipe').first().click();
  await field(page, 'Prompt').fill('Written in vain');
  // Leaves without being asked, because the text stays behind as a draft. Leaving after "Resume"
  // does ask, as the steps below show.
  await button(page, 'Back').click();
  await expect(page).toHaveURL('/recipes');
  await button(page, 'Create Recipe').first().click();
  await button(page, 'Resume').click();
  await page.goBack();
  // The browser has already been told to go back here, so the app has to hold on to both the
  // screen and its text.
  await button(page, 'Keep editing').click();
  await expect(field(page, 'Prompt')).toHaveValue('Written in vain');
  await page.goBack();
  await button(page, 'Discard').click();
  await expect(page).toHaveURL('/recipes');
  await button(page, 'Create Recipe').first().click();
  // Waits for the editor first, because the question would also count as hidden before the screen
  // is drawn.
  await field(page, 'Prompt').waitFor();
  await expect.poll(() => storedDraft(page)).toBeNull();
  await expect(page.getByText('Resume your draft?')).toBeHidden();
});
