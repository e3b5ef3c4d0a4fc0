/*
 * Checks what happens to text in the message field between the first key and the request: drafts,
 * undo, size, pasting, commands, rewriting and presets. Most tests write into `composerField`,
 * disturb the app with a reload, another screen, another tab or a failed request, and then read
 * the field again or the message that `sendAndRead` returns. Drafts live in the browser's local
 * storage, which the tabs of one context share, so several tests are about who may get a stored
 * draft back. Where a wrong value could arrive late, a fixed pause comes before the check, because
 * an immediate one would pass too early.
 */
import type { Locator, Page } from '@playwright/test';
import { countDraws, takeDraws } from '../countDraws';
import { topButton } from '../support/button';
import {
  chooseTool,
  composerField,
  expectTurnEnded,
  say,
  sendAndRead,
  sendButton,
  stopButton,
} from '../support/composer';
import { conversation, startChat } from '../support/conversation';
import { goByDrawer } from '../support/drawer';
import { chooseRecipe } from '../support/recipes';
import { expect, expectAccessible, needsFairWeather, openAs, type Person, test } from '../test';

test('a draft is still there after a reload, but not for another user and not after it was sent', async ({
  page,
  open,
  prepare,
  look,
}) => {
  await open('/', { pace: 0 });
  await expect(composerField(page)).toBeVisible();
  await expect(sendButton(page)).toBeHidden();
  await look('composer empty');
  await composerField(page).pressSequentially('Half a thought');
  // The reload follows the last letter at once. A draft that is saved only after a pause in typing
  // would be lost here.
  await page.reload();
  await expect(composerField(page)).toHaveValue('Half a thought');

  await sendButton(page).click();
  await expect(composerField(page)).toBeFocused();
  await expect(page.getByText('I wish I knew')).toBeVisible();
  await page.reload();
  await composerField(page).pressSequentially('Private');
  // The whole value has to be "Private". If the sent text had come back after the reload, the
  // field would hold both.
  await expect(composerField(page)).toHaveValue('Private');
  // Joins all stored values, so the test doesn't depend on the key under which a draft is kept.
  const stored = () => page.evaluate(() => Object.values(localStorage).join());
  await expect.poll(stored).toContain('Private');

  await openAs(page, await prepare<Person>('POST', 'users'));
  await expect(composerField(page)).toBeVisible();
  // Gives a stored draft time to appear. An empty field right after the start would prove nothing.
  await page.waitForTimeout(1500);
  await expect(composerField(page)).toHaveValue('');
  // The first user's draft is still stored in this browser, so the field is empty because the
  // draft belongs to somebody else, not because it was deleted.
  expect(await stored()).toContain('Private');
});

test('typing draws neither the messages nor the screen', async ({ page, open }) => {
  await countDraws(page, { withScreen: true });
  await open('/', { pace: 0 });
  await say(page, 'Hello');
  await page.getByRole('button', { name: 'Ask me some questions' }).waitFor();
  await composerField(page).press('A');
  // Shows that the counter works, since the reply has drawn the messages several times. Without
  // this, the zero below could also mean that nothing was counted.
  expect((await takeDraws(page)).messages).toBeGreaterThan(2);

  await expect(async () => {
    // Drops what was counted so far, so that only draws during the following typing matter.
    await takeDraws(page);
    await composerField(page).pressSequentially('nd some more', { delay: 20 });
    expect((await takeDraws(page)).most).toBe(0);
    // Retries, because the chat's title may still arrive, which also draws the screen.
  }).toPass({ timeout: 10_000 });
});

test('the field undoes more than a letter, grows with its text, and counts near its limit', async ({
  page,
  open,
  look,
}) => {
  await open();
  // `boundingBox` gives null while the field isn't visible. The height is then undefined, and the
  // polls below simply try again.
  const height = async () => (await composerField(page).boundingBox())?.height;
  await expect.poll(height).toBe(40);
  await composerField(page).pressSequentially('one two');
  await composerField(page).press('ControlOrMeta+Z');
  // Undoing a single letter would leave "one tw", which still matches. More than the last letter
  // has to go.
  await expect(composerField(page)).not.toHaveValue(/tw/);
  await composerField(page).fill('one\ntwo');
  await composerField(page).press('Shift+Enter');
  // "one", "two" and the new empty line are three lines. The two added lines make the field 44
  // higher than the 40 of a single one, so 22 for each.
  await expect.poll(height).toBe(84);
  await composerField(page).fill('word '.repeat(799));
  // 799 times "word " is 3995 characters, so only the first five letters of "overflowing" fit
  // before the limit of 4000.
  await composerField(page).pressSequentially('overflowing');
  await expect(page.getByText('4000/4000')).toBeVisible();
  // The field stops growing at this height, however much text it holds.
  expect(await height()).toBe(200);
  await look('composer full');
});

test('Enter sends what was typed and pasted, keeps the focus in the field, and doesn’t stop a reply', async ({
  page,
  open,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await open();
  const field = composerField(page);
  await field.pressSequentially('900 words at 100');
  // This Enter confirms a word in an input method (key code 229), and must not send the message.
  await field.dispatchEvent('keydown', { key: 'Enter', keyCode: 229 });
  // This is 5000 characters, more than the field takes. Pasted text of this length becomes an
  // attachment, and the typed message stays as it was.
  await page.evaluate(() => navigator.clipboard.writeText('tide '.repeat(1000)));
  // Waits from before the keys are pressed, because the request can leave as soon as Enter is
  // handled.
  const sent = page.waitForRequest('**/api/chat/harness');
  await page.keyboard.press('ControlOrMeta+V');
  await page.keyboard.press('Enter');
  // `[{}]` stands for exactly one attachment with any content. The message also shows that the
  // earlier Enter, with key code 229, neither sent nor changed anything.
  expect((await sent).postDataJSON()).toMatchObject({ message: '900 words at 100', attachments: [{}] });

  await stopButton(page).waitFor();
  // The field is empty and a reply is running, so this Enter has nothing to send. It must not act
  // as a press of the stop button.
  await page.keyboard.press('Enter');
  // Nothing was clicked since the message was sent, so the letters reach the field only if it kept
  // the focus.
  await page.keyboard.type('Half a thought');
  await expect(field).toHaveValue('Half a thought');
  await expect(stopButton(page)).toBeVisible();
});

test('a draft survives opening a recipe, choosing a suggestion and a link with another text', async ({
  page,
  open,
}) => {
  await open('/', { recipes: true, pace: 0 });
  const field = composerField(page);
  await field.fill('A long thought');
  await chooseTool(page, 'Recipes');
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /Weekly harbour report/ })
    .click();
  await expect(page).toHaveURL(/\/recipe\//);
  await page.goBack();
  await expect(field).toHaveValue('A long thought');
  await page.getByRole('button', { name: /^Research/ }).click();
  // A suggestion goes above the user's own text, with an empty line between them.
  await expect(field).toHaveValue(/^Research this topic.*\n\nA long thought$/);
  await page.getByRole('button', { name: /^Plan my day/ }).click();
  // The second suggestion replaces the first and isn't added to it. The lookahead rejects the old
  // text in the first line, and as `.` doesn't match a line break, no further paragraph fits
  // before the draft.
  await expect(field).toHaveValue(/^(?!.*Research this topic).*\n\nA long thought$/);

  await field.fill('A long thought');
  await page.goto('/?chatId=new&initialPrompt=Which%20tide%3F');
  await expect(field).toHaveValue('Which tide?');
  // Leaves time for a delayed save of the field. The link's text must not replace the stored
  // draft, which has to return once that text is sent.
  await page.waitForTimeout(1500);
  expect((await sendAndRead(page)).message).toBe('Which tide?');
  await expect(field).toHaveValue('A long thought');
});

test('a draft in an open chat is still there after a reload, and moves to a new chat', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0 });
  const field = composerField(page);
  const chatId = await startChat(page, 'Repeat: one');
  await expectTurnEnded(page);
  await field.pressSequentially('Half a thought');
  await page.reload();
  await expect(field).toHaveValue('Half a thought');
  // Opens the chat by its address, which is a different way in than a reload of the open page.
  await page.goto(`/chat/${chatId}`);
  await expect(field).toHaveValue('Half a thought');
  await goByDrawer(page, 'Start new chat');
  // Waits for the start screen. Until then, the check of the field could still read the one in the
  // old chat.
  await expect(page.getByRole('tab', { name: 'For you' })).toBeVisible();
  await expect(field).toHaveValue('Half a thought');
  await expect(field).toBeFocused();
});

test('a message that is sent right after a reload belongs to the chat that was open', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'Repeat: earlier');
  await expectTurnEnded(page);
  await composerField(page).pressSequentially('Repeat: later');
  // The browser's history has the confirmed chat only after a moment.
  await expect.poll(() => page.evaluate(() => history.state.place)).toMatch(/ [\w-]+$/);
  await page.reload();
  await expect(composerField(page)).toHaveValue('Repeat: later');
  await composerField(page).press('Enter');
  // The reply repeats the text after "Repeat: ", so an exact "later" is the reply and not the
  // message. Finding "earlier" beside it shows that both are in one chat, as a new one would have
  // only the later reply.
  await expect(page.getByText('later', { exact: true })).toBeVisible();
  await expect(page.getByText('earlier', { exact: true })).toBeVisible();
});

test('each tab has its own draft, and a new tab takes over that of a closed one', async ({ page, open }) => {
  await open('/', { pace: 0 });
  await expect(composerField(page)).toBeVisible();
  // A page of the same context shares the local storage, so both tabs can see all drafts and have
  // to tell them apart.
  const other = await page.context().newPage();
  await other.goto('/');
  await composerField(other).pressSequentially('Half a letter');
  // Makes sure that the draft is stored before the other tab reloads. Otherwise there would be
  // nothing to take over by mistake.
  await other.waitForTimeout(1500);
  // A reload must not take over the draft of the other tab, which is still open.
  await page.reload();
  await page.waitForTimeout(1500);
  await expect(composerField(page)).toHaveValue('');
  await other.reload();
  await expect(composerField(other)).toHaveValue('Half a letter');

  // Opens the tabs again as a browser does after a restart.
  for (const tab of [page, other]) await tab.goto('about:blank');
  // `page` starts first, at a moment when no tab has the app open. It must still leave the draft
  // to `other`, so handing a draft to whichever tab asks first would fail here.
  for (const [tab, text] of [
    [page, ''],
    [other, 'Half a letter'],
  ] as const) {
    await tab.goto('/');
    await tab.waitForTimeout(1500);
    await expect(composerField(tab)).toHaveValue(text);
  }

  // From now on nobody holds the draft, and the next new tab may have it.
  await other.close();
  const next = await page.context().newPage();
  await next.goto('/');
  await expect(composerField(next)).toHaveValue('Half a letter');
});

test('only an unfinished command isn’t sent, and the app says why', async ({ page, open }) => {
  await open('/', { pace: 0, ownRecipes: [{ title: 'Week', prompt_template: 'Look at my calendar' }] });
  await composerField(page).fill('/tides');
  await sendButton(page).click();
  await expect(page.getByText('put a space before it')).toBeVisible();
  await page.getByRole('button', { name: 'OK' }).click();
  await chooseRecipe(page, 'Week');
  await expect(composerField(page)).toHaveValue('');
  await page.getByRole('button', { name: 'Remove recipe' }).click();
  // This text also starts with a slash, but no command name follows it, so it is sent unchanged.
  await composerField(page).fill('/* tides */ const high = 7;');
  expect((await sendAndRead(page)).message).toBe('/* tides */ const high = 7;');
});

const enhance = (page: Page) => page.getByRole('button', { name: 'Prompt Enhance' });
/**
 * The button that undoes a rewrite is called "Back". `exact` keeps out longer names that contain
 * this word.
 */
const undo = (page: Page) => page.getByRole('button', { name: 'Back', exact: true });

test('a rewritten prompt can be undone or continued', async ({ page, open }) => {
  await open('/', { pace: 0 });
  await composerField(page).fill('Plan a picnic');
  await enhance(page).click();
  // The rewrite arrives bit by bit. Its last words at the end of the field show that it is
  // complete.
  await expect(composerField(page)).toHaveValue(/would take\.$/);
  await undo(page).click();
  await expect(composerField(page)).toHaveValue('Plan a picnic');
  await expect(undo(page)).toBeHidden();
  // Typed without a click, so the undo has to leave the focus in the field and the cursor at the
  // end of the text.
  await page.keyboard.type(' for two');
  await expect(composerField(page)).toHaveValue('Plan a picnic for two');
  await enhance(page).click();
  await undo(page).waitFor();
  // Typing on accepts the rewrite, and the new words follow it directly.
  await page.keyboard.type(' By the sea.');
  await expect(composerField(page)).toHaveValue(/would take\. By the sea\.$/);
});

test('a prompt is rewritten while the user is on another screen, and can still be undone', async ({
  page,
  open,
}) => {
  await open('/', { pace: 12 });
  const field = composerField(page);
  await field.fill('Plan a picnic');
  await enhance(page).click();
  // Waits for the first part of the rewrite, so that the user leaves in the middle of it.
  await expect(field).toHaveValue(/Begin/);
  await goByDrawer(page, 'Meetings');
  // Long enough for the rewrite to finish while its field isn't on the screen.
  await page.waitForTimeout(12_000);
  await page.goBack();
  await expect(field).toHaveValue(/would take\.$/);
  // The user's original text has to outlast the change of screens too, not only the finished
  // rewrite.
  await undo(page).click();
  await expect(field).toHaveValue('Plan a picnic');
});

test('if rewriting a prompt fails or is interrupted, the user’s own text is kept', async ({
  page,
  open,
  prepare,
}) => {
  needsFairWeather('after a lost response, the user has to ask for the rewrite again');
  // So slow that the rewrite is still running below, even on a busy machine.
  const person = await open('/', { pace: 12 });
  const field = composerField(page);

  await field.fill('Picnic');
  // Limited to this person and this path, so other requests go through. It has to be set before
  // the click that it should break.
  await prepare('POST', 'faults', { for: person.id, path: '/api/chat/enhance-prompt', cut: 1500 });
  await enhance(page).click();
  await page.getByRole('button', { name: 'OK' }).click();
  await expect(field).toHaveValue('Picnic');

  await enhance(page).click();
  await expect(field).toHaveValue(/Begin/);
  await page.getByRole('button', { name: /^Plan my day/ }).click();
  // The suggestion is put above "Picnic" and not above the half-written rewrite. Choosing it ends
  // the rewrite and brings the user's own text back first.
  await expect(field).toHaveValue(/\n\nPicnic$/);
  await field.fill('Picnic');

  await enhance(page).click();
  await expect(field).toHaveValue(/Begin/);
  // The user can't type into a text that is still being written.
  await expect(field).not.toBeEditable();
  // Sending cancels the running rewrite, which the browser reports as a failed request. The wait
  // has to begin before the message is sent.
  const stopped = page.waitForEvent('requestfailed', (request) => request.url().endsWith('/enhance-prompt'));
  // The app sends the user's own text, not an unfinished rewrite.
  expect((await sendAndRead(page)).message).toBe('Picnic');
  await stopped;
  // Nothing of the cancelled rewrite may arrive in the emptied field, and there is nothing left to
  // undo.
  await expect(field).toHaveValue('');
  await expect(undo(page)).toBeHidden();
});

test('a preset is chosen by its command or in the tools, and applies to one message', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0 });
  // A known command isn't sent as a message. It selects the preset and empties the field.
  await say(page, '/image');
  await expect(page.getByRole('button', { name: 'Remove Image' })).toBeVisible();
  await expect(composerField(page)).toHaveValue('');

  await chooseTool(page, 'Mode');
  await look('tools mode');
  await page.getByRole('dialog').getByText('Research', { exact: true }).click();
  await expect(page.getByRole('button', { name: 'Remove Research' })).toBeVisible();
  await composerField(page).fill('Ferries');
  expect(await sendAndRead(page)).toMatchObject({ message: 'Ferries', presetId: 'research' });
  await expect(page.getByRole('button', { name: /^Remove/ })).toBeHidden();

  await expectTurnEnded(page);
  await composerField(page).fill('Thanks');
  // The preset was used up by the message before, so the property has to be missing altogether.
  expect(await sendAndRead(page)).not.toHaveProperty('presetId');
});

test('a typed slash opens the recipes, and a pasted one searches them', async ({ page, open, look }) => {
  await open('/', { recipes: true });
  await composerField(page).press('/');
  // The comma with a space picks out the recipes, whose names have several parts, from the sheet's
  // other buttons. The list checks their number and order as well.
  await expect(page.getByRole('dialog').getByRole('button', { name: /, / })).toHaveText([
    /Meeting follow-up/,
    /Weekly harbour report/,
    /Reply to a guest/,
  ]);
  await look('tools recipes');
  // When Escape closes the browser's search bar, the page only receives the key's release.
  await page.keyboard.up('Escape');
  // Leaves time for the sheet to close, in case the release alone were taken for a press.
  await page.waitForTimeout(500);
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(composerField(page)).toHaveValue('');

  // Makes the list of recipes fail while the sheet is used, so the search ends in an error and not
  // in an empty result.
  await page.route('**/rest/v1/recipes?*', (route) => route.fulfill({ status: 503 }));
  await composerField(page).press('/');
  await page.keyboard.type('code review');
  await expect(page.getByText("Couldn't load this list")).toBeVisible();
  await page.unroute('**/rest/v1/recipes?*');
  await topButton(page, 'Browse all recipes').click();
  await topButton(page, 'Back').click();
  // Going on to all recipes uses up the typed text. It isn't put back as it is when the sheet is
  // closed without a choice.
  await expect(composerField(page)).toHaveValue('');

  const categories = page.getByTestId('recipe-category');
  // `fill` sets the whole text at once, like pasting, and gives no key press for the slash. This
  // opens the list over the field and not the sheet.
  await composerField(page).fill('/ ');
  await expect(categories).toHaveText([
    'email',
    'operations',
    'Education',
    'personal',
    'coding',
    'marketing',
  ]);
  await look('slash overlay');
  await expectAccessible(page);
  // Commas and brackets can have a meaning of their own in a query. Here they have to count as
  // plain text and lead to an empty result, not to an error.
  await composerField(page).fill('/nothing, (really)');
  await expect(page.getByText('No recipes found')).toBeVisible();
  await composerField(page).fill('/weekend');
  await expect(categories).toHaveText(['personal']);
  await page.getByRole('button', { name: /^Weekend itinerary/ }).click();
  await expect(page).toHaveURL(/\/recipe\/[\w-]{36}$/);
});

async function scrollToEnd(page: Page, lastRow: Locator) {
  // The wheel scrolls what is under the mouse, so the pointer goes to the conversation first.
  await conversation(page).hover();
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    // The short limit lets a failed round end quickly and scroll again. One turn may not be
    // enough, as the conversation can grow while it is scrolled.
    await expect(lastRow).toBeInViewport({ timeout: 500 });
  }).toPass();
}

test('while a long message is typed, an older browser keeps the conversation at its end', async ({
  page,
  open,
}) => {
  await page.addInitScript(() => {
    const { supports } = CSS;
    // Claims that the browser doesn't know `field-sizing`, so the app has to size the field by
    // itself. An init script runs before the page's own scripts, which therefore see the changed
    // answer from the start. Calls with one argument are passed on with one, because an explicit
    // undefined would be read as a value.
    CSS.supports = (name: string, value?: string) =>
      name !== 'field-sizing' && (value === undefined ? supports(name) : supports(name, value));
  });
  await open('/', { pace: 0 });
  await say(page, 'Explain the tides');
  const lastLine = page.getByText('Think about the two lighthouses');
  await expectTurnEnded(page);
  await scrollToEnd(page, lastLine);
  await composerField(page).click();
  for (const line of ['One', 'two', 'three', 'four']) {
    await page.keyboard.type(line);
    await page.keyboard.press('Shift+Enter');
  }
  await page.keyboard.type('five', { delay: 100 });
  // Without a ratio, a single visible pixel of the line would be enough.
  await expect(lastLine).toBeInViewport({ ratio: 0.9 });
});

test('the mouse drags a row that is wider than the screen, without pressing anything in it', async ({
  page,
  open,
}) => {
  // Narrow enough that the last suggestion doesn't fit beside the others.
  await page.setViewportSize({ width: 330, height: 800 });
  await open('/', { pace: 0 });
  await say(page, 'Explain the tides');
  const last = page.getByRole('button', { name: 'Research the ferries to the islands' });
  await expectTurnEnded(page);
  await scrollToEnd(page, last);
  await expect(last).toBeEnabled();
  // Confirms that the button is cut off at first. Otherwise the check after the drag would pass
  // without any movement.
  await expect(last).not.toBeInViewport({ ratio: 0.9 });
  const { x, y } = (await last.boundingBox()) ?? { x: 0, y: 0 };
  await page.mouse.move(x + 60, y + 20);
  await page.mouse.down();
  // Moves 210 pixels to the left, from x + 60 to x - 150. The steps give the page several moves to
  // follow, as a real drag does.
  await page.mouse.move(x - 150, y + 20, { steps: 10 });
  await page.mouse.up();
  await expect(last).toBeInViewport({ ratio: 0.9 });
  // The text occurs once, in the button itself. If letting go had pressed it, the text would also
  // stand in the conversation as a message.
  await expect(conversation(page).getByText('Research the ferries')).toHaveCount(1);
});
