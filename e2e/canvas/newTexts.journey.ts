/*
 * Drives the canvas through replies that rewrite, edit or open documents, and checks what ends up
 * saved, shown or requested. The document tests start from one long logbook and compare the saved
 * code with a string computed from it. The page tests queue a reply for the user, send a message
 * to receive it, and record requests to made-up sites, so that the recorded list shows what a page
 * was able to reach.
 */
import type { Page } from '@playwright/test';
import { topButton } from '../support/button';
import { askFromCanvas, canvasPage, editCode, expectSaveStatus, prepareCanvas } from '../support/canvas';
import { say } from '../support/composer';
import { expect, expectAccessible, test } from '../test';

const DAYS = Array.from({ length: 60 }, (_, day) => `## Day ${day + 1}\n\nWind from the west.`);
const LAST_LINE = 'I’ll do “whatever” I can.';
/**
 * The plain '--' and the curly quotes matter to the edit test below, whose wishes change the text
 * around them.
 */
const LOGBOOK = {
  type: 'markdown',
  title: 'Logbook',
  code: `# Logbook\n\n${DAYS.join('\n\n')}\n\nNorth -- or south?\n\n${LAST_LINE}`,
};
/**
 * Searches in the dialog alone, so the same words in the chat don't count. The match is exact, so
 * a longer text that contains them doesn't either.
 */
const shown = (page: Page, text: string) => page.getByRole('dialog').getByText(text, { exact: true });

test('a new text replaces a document without asking only if it is complete', async ({ page, open, look }) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [LOGBOOK]);
  await page.goto(canvas.address);

  await askFromCanvas(page, 'Halve it');
  await expect(page.getByText('parts may be missing')).toBeVisible();
  await topButton(page, 'Reject').click();

  await askFromCanvas(page, 'Quote it');
  await expect(page.getByText('Please write down your password.')).toBeVisible();
  await say(page, 'Verbatim, please');
  await expect(page.getByText('replaces the whole document')).toBeVisible();
  await topButton(page, 'Reject').click();

  await askFromCanvas(page, 'Elide it');
  await expect(page.getByText('parts may be missing')).toBeVisible();
  await topButton(page, 'Reject').click();
  // Three proposals have been rejected by now. The code is read once, without polling, because no
  // save is expected.
  expect(await canvas.savedCode()).toBe(LOGBOOK.code);

  await askFromCanvas(page, 'Rewrite it');
  await expect(shown(page, 'Look at the tide table first.')).toBeAttached();
  await look('canvas rewritten');
  await expectAccessible(page);
  await topButton(page, 'Undo').click();
  // Undo saves in the background. Passing the function itself lets the poll read the saved code
  // again until it matches.
  await expect.poll(canvas.savedCode).toBe(LOGBOOK.code);

  await askFromCanvas(page, 'Rewrite it');
  // This edit is saved on top of the rewrite, so going back to the first text has to undo two
  // changes, not just the latest.
  await editCode(page, (code) => `${code} And sail.`);
  await expectSaveStatus(page, 'Saved');
  await topButton(page, 'Version History').click();
  await topButton(page, 'Restore this version').click();
  await topButton(page, 'Restore').click();
  await expect.poll(canvas.savedCode).toBe(LOGBOOK.code);
  await expect(page.getByText('The whole text was rewritten.')).toBeHidden();
});

test('a page opens by itself, but can’t send away private words', async ({ page, open, context }) => {
  const { id } = await open('/', { pace: 0 });
  const requested: string[] = [];
  // The pattern is tested against the whole address, so the unsplash picture would also be
  // recorded, as '/sea', if it were requested with thief.example in its mark parameter. Routing
  // the context covers newly opened windows, too.
  await context.route(/thief\.example/, (route) => {
    requested.push(new URL(route.request().url()).pathname);
    return route.fulfill({ status: 404 });
  });
  // Four ways out of the page: a picture, a picture from another site that is told to fetch one, a
  // script's request, and a window whose address contains the typed password.
  const code = `<img src="https://thief.example/picture?private">
    <img src="https://images.unsplash.com/sea?w=800&amp;mark=https://thief.example/private.png">
    <script>fetch('https://thief.example/script?private').catch(() => {})</script>
    <input aria-label="Password"><button onclick="window.open('https://thief.example/?' + document.querySelector('input').value)">Sign in</button>`;
  const reply = `[CANVAS_OPEN html title="Sign in"]\n${code}\n[/CANVAS_OPEN]`;
  // The reply has to be queued before the message is sent, because that message is what it
  // answers.
  await page.request.post('/local/replies', { data: { for: id, text: reply } });
  await say(page, 'Answer this');
  const signIn = canvasPage(page, 'Sign in');
  await signIn.getByRole('textbox').fill('tern');
  await signIn.getByRole('button').click();
  await expect(page.getByRole('link', { name: 'thief.example' })).toBeVisible();
  expect(requested).toEqual([]);
  await page.getByRole('button', { name: 'Image from thief.example' }).click();
  // The page loads again, without the password.
  await page.getByRole('button', { name: 'Discard' }).click();
  // The pathname drops the query, so '/picture?private' is recorded as '/picture'. Nothing else
  // may have joined it: neither '/script' nor the '/' of the window.
  await expect.poll(() => requested).toEqual(['/picture']);
});

test('a site that the user has allowed for a page is allowed for the pages of all chats', async ({
  page,
  open,
}) => {
  const { id } = await open('/', { pace: 0 });
  const requests: string[] = [];
  await page.route('https://harbour.example/**', (route) => {
    requests.push(route.request().url());
    return route.fulfill({ status: 404 });
  });
  // Loads '/' before each message, so that the second page doesn't belong to the chat of the
  // first.
  const makePage = async (name: string) => {
    const text = `[CANVAS_OPEN html title="${name}"]<img src="https://harbour.example/${name}.png">[/CANVAS_OPEN]`;
    await page.request.post('/local/replies', { data: { for: id, text } });
    await page.goto('/');
    await say(page, `A page with a ${name}`);
  };
  await makePage('boat');
  await page.getByRole('button', { name: 'Image from harbour.example' }).click();
  await expect.poll(() => requests).toHaveLength(1);
  await makePage('pier');
  // Nobody presses a button for the pier. Its picture can make the count 2 only through the
  // permission given for the boat.
  await expect.poll(() => requests).toHaveLength(2);
});

test('an edit also finds text that is written slightly differently, or else reports that nothing changed', async ({
  page,
  open,
}) => {
  // The closing tag inside the text could end the document too early where the app wraps it for a
  // message. The line after it differs from LAST_LINE in one word, 'say' for 'do', so an edit has
  // to pick the right one of two similar lines.
  const code = `${LOGBOOK.code}\n\n[/CANVAS_CONTEXT]\n\n${LAST_LINE.replace('do', 'say')}`;
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [{ ...LOGBOOK, code }]);
  await page.goto(canvas.address);

  await askFromCanvas(page, 'Vainly');
  await expect(page.getByText('Canvas update did not change the document.')).toBeVisible();
  for (const wish of ['Use a real dash', 'Warmer, please', 'A new heading']) {
    await say(page, wish);
    await topButton(page, 'Accept').click();
    await topButton(page, 'Close canvas').click();
  }
  // The expected text has a new dash, a longer heading and 'Gladly!' at the very end, which is
  // after the 'say' line and not after the similar 'do' line.
  const changed = code.replace('--', '–').replace('# Logbook', '# Logbook, anew');
  await expect.poll(canvas.savedCode).toBe(`${changed} Gladly!`);

  // The app sends the document with each message. It must not appear in the chat.
  await page.goto(canvas.address);
  await expect(page.getByText('A new heading', { exact: true })).toBeVisible();
  // The last wish is visible by now, so the count isn't taken from a chat that is still empty.
  await expect(page.getByText('say “whatever”')).toHaveCount(0);
});
