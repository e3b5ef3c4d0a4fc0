/*
 * Uses recipes as a reader does: finding them, filling in their variables, sharing them and
 * sending the result. "Run recipe" puts the finished recipe into the composer, where it waits
 * until it is sent. sendAndRead then returns what was sent, and several journeys compare it with
 * the values entered before. Time zone and location are fixed for all journeys here, because some
 * of the expected texts depend on them.
 */
import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { composerField, expectTurnEnded, sendAndRead } from '../support/composer';
import { pickFiles } from '../support/contexts';
import { conversation, readTable } from '../support/conversation';
import { goByDrawer } from '../support/drawer';
import { openPublishedRecipe } from '../support/recipes';
import { expect, expectAccessible, needsFairWeather, type Person, test } from '../test';

/**
 * Read once when the module loads. The path is relative, so the run has to be started in the
 * project's main folder.
 */
const PHOTO = readFileSync('local-service/assistant/files/harbour-at-dusk.jpg');

/**
 * Finds the group of one variable by its full name. Without exact, "Start" would also match
 * "Starting Point".
 */
const block = (page: Page, name: string) => page.getByRole('group', { name, exact: true });

// The coordinates lead to the address in Lisbon expected below. The zone replaces the one from the
// configuration, and is far enough from UTC that an evening there is already the next day in UTC.
test.use({ timezoneId: 'America/Los_Angeles', geolocation: { latitude: 38.7, longitude: -9.1 } });

test('a recipe with every type of variable is filled in and run', async ({ page, context, open, look }) => {
  await context.grantPermissions(['geolocation']);
  await openPublishedRecipe(page, await open('/', { contexts: true, pace: 0 }), 'Invite the crew');
  const guests = block(page, 'Guests').locator('input');
  // The emptied field must not stay empty after the reload: the recipe's own value, 10, has to
  // return.
  await guests.fill('');
  // Waits until the device has stored the change.
  await page.waitForTimeout(500);
  await page.reload();
  await expect(guests).toHaveValue('10');
  await button(page, 'Run recipe').click();
  await expect(page.getByRole('alert').filter({ hasText: 'is required' })).toHaveCount(4);
  await look('missing');

  const type = (name: string, text: string) => block(page, name).locator('input, textarea').fill(text);
  // Opens the variable's picker and confirms one value for each step. A date needs one, and a date
  // with a time needs two, which is why "Answers by" passes both.
  async function pick(name: string, ...steps: string[]) {
    await block(page, name).getByRole('button').click();
    for (const step of steps) {
      await type(name, step);
      await button(page, 'Done').click();
    }
  }
  // In a replacement text, JavaScript's replace() reads $& as "the text that was found". The
  // message below must contain the two characters unchanged.
  await type('Occasion', 'a $& picnic');
  // Only Shift+Enter may start a new line, as the single line break in the message shows. The text
  // typed next also relies on the field keeping the focus.
  for (const key of ['Enter', 'Shift+Enter']) await block(page, 'Occasion').locator('textarea').press(key);
  await page.keyboard.type('with tea');
  await page.getByRole('radio', { name: 'warm' }).click();
  await button(page, 'My location').click();
  await expect(page.getByText('Lisbon, Lisboa, Portugal')).toBeVisible();
  // Holds back the second response until the user has typed and chosen another place.
  let releaseResponse = () => {};
  const isReleased = new Promise<void>((resolve) => {
    releaseResponse = resolve;
  });
  await page.route('**/locations/reverse', (route) => isReleased.then(() => route.continue()));
  await button(page, 'My location').click();
  await type('Starting Point', 'nepal');
  await button(page, 'Search').click();
  await button(page, /^Pokhara/).click();
  // The response for Lisbon arrives only now, after Pokhara was chosen, and must not replace it.
  // The message below names Pokhara.
  releaseResponse();
  await pick('Day', '2031-03-04');
  await expect(button(page, 'Day, Mar 4, 2031')).toBeVisible();
  // A chosen time counts even if the user doesn't press "Done".
  await block(page, 'Start').getByRole('button').click();
  await type('Start', '09:05');
  // In Los Angeles, 18:30 on 1 March is eight hours behind UTC, so the message contains 02:30 on 2
  // March.
  await pick('Answers by', '2031-03-01', '18:30');
  await look('places and times');
  await guests.press('ControlOrMeta+a');
  await guests.press('Backspace');
  await expect(guests).toHaveValue('');
  // The letter must be ignored, which leaves 12, the number in the message. Single key presses are
  // needed here, because fill() would set the value in one go.
  await guests.pressSequentially('1x2');
  // One key press moves the slider by one step, to the 3.1 hours in the message.
  await page.getByRole('slider').press('ArrowRight');
  // The first option contains a comma itself, and must still count as one: two boxes are checked,
  // not three.
  for (const name of ['Tea, coffee', 'Lunch']) await page.getByRole('checkbox', { name }).click();
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(2);
  await page.getByRole('switch').click();
  await look('choices');
  await type('Contact', 'ana@example.com');
  await type('Link', 'https://example.com/day');
  // Shift+Tab selects the text of the previous field.
  await page.keyboard.press('Shift+Tab');
  // Replaces the selected address in one go, like a paste. The line break is part of the inserted
  // text and isn't pressed as Enter, so it must stay in the field.
  await page.keyboard.insertText('ines@example.com\nor Rui');
  // Typed without the number sign, which the message must have.
  await type('Colour of the Card', 'ff0000');
  await pickFiles(page, { 'dusk.jpg': PHOTO }, /^Add images/);
  await expect(page.getByText('1 of 10 images')).toBeVisible();
  // In an address, a percent sign begins an encoded character, so a name like this only works if
  // it is encoded itself.
  await pickFiles(page, { 'route 100%.pdf': '%PDF-1.4' }, /^Add files/);
  await button(page, 'Remove route 100%.pdf').waitFor();
  await block(page, 'House Rules').getByRole('button').click();
  await page.getByRole('dialog').getByText('Boat papers').click();
  await type('Anything Else', 'Bring a hat.');
  await look('files');
  await expectAccessible(page);

  const runs: string[] = [];
  page.on('request', (request) => request.url().endsWith('/use') && runs.push(request.url()));
  // The second click of the double click must not start another run. The listener above counts the
  // requests, and the count is read once the recipe is waiting in the composer.
  await button(page, 'Run recipe').dblclick();
  await expect(page.getByText('Variables: 17')).toBeVisible();
  expect(runs).toHaveLength(1);
  await look('waiting');
  await button(page, 'Invite the crew').click();
  for (const moment of ['2031-03-04', 'Mar 1, 2031, 6:30 PM'])
    await expect(page.getByText(moment, { exact: true })).toBeVisible();
  await look('waiting, open');

  // The message is compared from its first character, and the s flag lets the gaps in the pattern
  // run across lines. The two empty objects stand for exactly two attachments, the picture and the
  // PDF.
  expect(await sendAndRead(page)).toMatchObject({
    message: expect.stringMatching(
      /^Write a warm note inviting friends to a \$& picnic\nwith tea in Pokhara, Nepal, on 2031-03-04 at 09:05\.\nThere is room for 12, and we sail 3\.1 hours\. On board: Tea, coffee,Lunch\. Children welcome: true\.\nAnswers go to ines@example\.com\nor Rui by 2031-03-02T02:30.*#ff0000.*Boat papers/s,
    ),
    attachments: [{}, {}],
  });
  await expectTurnEnded(page);
  await expect(button(conversation(page), 'Invite the crew')).toBeVisible();
  await expect(button(conversation(page), /^Copy/).last()).toBeVisible();
  await expect(button(page, 'Remove recipe')).toBeHidden();
});

test('the recipes are searched also for special characters, and one is run, renamed and deleted', async ({
  page,
  open,
  look,
}) => {
  // Commas, brackets and quotation marks have a meaning in the search request's filter, and % and
  // _ are wildcards in SQL. All of them have to be searched for literally.
  const odd = 'a,b (c) 100%_"';
  // The second title is a trap: if % and _ worked as wildcards, % would match the "0" and _ the
  // "x" in "1000x", and both recipes would be found.
  const ownRecipes = [
    { title: `Sum ${odd}`, prompt_template: 'Add it up.' },
    { title: 'Sum a,b (c) 1000x"', prompt_template: 'Add it up.' },
  ];
  await open('/', { recipes: true, ownRecipes });
  await goByDrawer(page, 'Recipes');
  await button(page, 'Filter by Favorites').click();
  await expect(button(page, 'Edit recipe')).toHaveCount(1);
  await button(page, 'Filter by All').click();

  await button(page, 'Search recipes').click();
  const searchResponse = page.waitForResponse(/recipes\?.*or=/);
  await page.getByPlaceholder('Search your recipes…').fill(odd);
  // Looks at the response itself, so the right recipe has to be picked by the server, not
  // afterwards by the page. A list with one entry allows no further row.
  expect(await (await searchResponse).json()).toMatchObject([{ title: `Sum ${odd}` }]);
  await expect(button(page, 'Edit recipe')).toHaveCount(1);
  await page.getByPlaceholder('Search your recipes…').fill('nothing');
  await expect(page.getByText('No recipes found for “nothing”')).toBeVisible();
  await button(page, 'Close recipe search').click();

  // Leaving the screen has to cancel a run that is still being prepared.
  await page.route('**/use', () => {}, { times: 1 });
  await button(page, `Sum ${odd}`).click();
  // Waits for the request before going back, because otherwise there might be nothing to cancel
  // yet. The route above never answers it, and applies only once, so the next run works normally.
  await Promise.all([page.waitForRequest('**/use'), button(page, 'Run recipe').click()]);
  // The browser reports a cancelled request as failed, which is how the journey notices it.
  await Promise.all([
    page.waitForEvent('requestfailed', (request) => request.url().endsWith('/use')),
    page.goBack(),
  ]);

  await button(page, `Sum ${odd}`).click();
  await button(page, 'Run recipe').click();
  await button(page, 'Remove recipe').waitFor();
  await expect(composerField(page)).toBeFocused();
  await button(page, 'Remove recipe').click();
  await expect(page).toHaveURL('/');
  await goByDrawer(page, 'Recipes');
  await button(page, `Open Sum ${odd}`).waitFor();
  await look('tab');
  await expectAccessible(page);

  await button(page, `Open Sum ${odd}`).click();
  await button(page, 'More recipe actions').click();
  await page.getByRole('dialog').getByText('Rename').click();
  await page.getByRole('dialog').getByRole('textbox').fill('Sums');
  await button(page, 'Update').click();
  await expect(page.getByRole('heading', { name: 'Sums' })).toBeVisible();
  await button(page, 'More recipe actions').click();
  await page.getByRole('dialog').getByText('Delete recipe').click();
  await topButton(page, 'Delete').click();
  await expect(page).toHaveURL('/recipes');
  await expect(button(page, 'Edit recipe')).toHaveCount(3);
});

test('a private recipe has to be made unlisted before it is shared, and is then shared with a team', async ({
  page,
  context,
  open,
  look,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await open('/recipes', { recipes: true, enterprise: {} });
  await button(page, 'Reply to a guest').click();
  await button(page, 'Share recipe').click();
  await button(page, 'Copy').click();
  // Copying alone isn't enough for a private recipe. The link is expected in the clipboard only
  // after this confirmation.
  await topButton(page, 'Make unlisted').click();
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  await expect.poll(copied).toMatch(/\/r\/reply-to-a-guest-\w+\?source=share-link$/);
  const link = await copied();
  expect((await page.request.get(link)).status()).toBe(200);
  await look('share');
  await expectAccessible(page);
  await button(page, 'Close sharing').click();

  await button(page, 'More recipe actions').click();
  await page.getByRole('dialog').getByText('Manage access').click();
  await page.getByText('Recipe link').waitFor();
  await look('access');
  // Access for the team takes the place of access by link, so the address that answered 200 above
  // must soon answer 404. The check is repeated because the change takes a moment to arrive.
  await page.getByText('Share with the team Crew').click();
  await expect(page.getByText('Choose who can open this recipe.')).toBeVisible();
  await expect.poll(async () => (await page.request.get(link)).status()).toBe(404);
});

test('a user adds another user’s recipe to the favorites, and equips its context to run it', async ({
  page,
  open,
  look,
}) => {
  needsFairWeather('the user has to retry a picture that failed to load');
  await openPublishedRecipe(page, await open('/'), 'Passage plan');
  await button(page, 'Add to favorites').click();
  // Waits until the button can be used again, not only until its name has changed.
  await expect(button(page, 'Remove from favorites')).toBeEnabled();
  await expect(button(page, 'More recipe actions')).toBeHidden();
  await expect(page.getByRole('img', { name: 'The workflow of Passage plan' })).toBeVisible();
  await look('detail');
  await block(page, 'First Port').getByRole('textbox').fill('Porto');
  await block(page, 'Last Port').getByRole('textbox').fill('Lisbon');
  await button(page, /^Departure/).click();
  await look('picker');
  // The first click confirms the date and the second the time, both as the picker suggests them.
  await button(page, 'Done').click();
  await button(page, 'Done').click();
  await button(page, 'Run recipe').click();
  await button(page, 'Equip').click();
  await button(page, 'Remove recipe').waitFor();
  // Searches the whole body as text for a list with exactly one id of 36 characters, which is the
  // context equipped above.
  expect(JSON.stringify(await sendAndRead(page))).toMatch(/community\w*":\["[\da-f-]{36}"\]/i);
});

test('another user’s recipe is sent as its preview shows it, together with the text and files in the composer', async ({
  page,
  open,
  prepare,
  look,
}) => {
  // A place is stored as JSON text. {{place}} becomes its label and {{place.country}} its country.
  const lisbon = JSON.stringify({ version: 1, label: 'Lisbon', source: 'search', country: 'Portugal' });
  // The title ends with half of a surrogate pair, as if an emoji had been cut in two. Functions
  // such as encodeURIComponent throw an error on such text, so it must not stop the recipe from
  // being opened or run.
  const trip = {
    title: 'Trip \ud83d',
    visibility: 'public',
    prompt_template: 'Go to {{place}} in {{place.country}} for {{likes}}.',
    variables: [
      { name: 'place', type: 'location', required: true, defaultValue: lisbon },
      { name: 'likes', type: 'multiselect', options: ['Food', 'Walks'], defaultValue: 'Food, Walks' },
    ],
  };
  const blank = { title: 'Blank', visibility: 'public', prompt_template: '' };
  const stranger = await prepare<Person>('POST', 'users', { ownRecipes: [trip, blank] });
  const person = await open('/', { pace: 0 });
  // Asks for the recipe that isn't called "Blank", which keeps the odd title out of the request.
  const [recipe] = await readTable<{ id: string }>(
    page,
    person,
    `recipes?user_id=eq.${stranger.id}&title=neq.Blank`,
  );

  await openPublishedRecipe(page, person, 'Blank');
  await button(page, 'Run recipe').click();
  await expect(page.getByText('It has no prompt yet.')).toBeVisible();

  // The user may not edit this recipe, so the link to its editor only shows it.
  await page.goto(`/recipe/edit/${recipe?.id}`);
  const place = block(page, 'Place').getByRole('textbox');
  await place.fill('Atlantis');
  await button(page, 'Search').click();
  await expect(page.getByText('No places found')).toBeVisible();
  await look('no places');
  // Typed but not chosen from a search, so nothing is known about the country. The message below
  // therefore has two spaces after "in".
  await place.fill('Porto');
  await button(page, 'Run recipe').click();
  await button(page, 'Remove recipe').waitFor();
  expect((await sendAndRead(page)).message).toBe('Go to Porto in  for Food, Walks.');
  await expectTurnEnded(page);

  // The text and the file are put into the composer before the recipe is chosen, and must still be
  // there when the recipe joins them. The drawer is used because it changes screens without
  // loading the app anew.
  await composerField(page).fill('By train');
  await button(page, 'Tools').click();
  await page
    .getByRole('dialog', { name: 'Tools' })
    .getByRole('button', { name: /^Attach files/ })
    .click();
  await pickFiles(page, { 'seats.csv': 'a,b' }, 'Document');
  await goByDrawer(page, 'Recipes');
  await button(page, 'Open Trip').waitFor();
  await expect(button(page, 'Edit recipe')).toBeHidden();
  await button(page, 'Open Trip').click();
  // The default text is split into two checked options, but goes into the prompt as it was
  // written, with the space after the comma.
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(2);
  await button(page, 'Prompt preview').click();
  await expect(page.getByText('Go to Lisbon in Portugal for Food, Walks.')).toBeVisible();
  await topButton(page, 'Close').click();
  await button(page, 'Run recipe').click();
  await button(page, 'Remove recipe').waitFor();
  await look('with what waited');
  const { message, attachments } = await sendAndRead(page);
  // The beginning must equal the preview above, and the composer's own text must follow it.
  expect(message).toMatch(/^Go to Lisbon in Portugal for Food, Walks\..*By train/s);
  expect(attachments).toHaveLength(1);
});
