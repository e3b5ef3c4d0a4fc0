/*
 * Checks documents in the canvas, a dialog beside the chat: editing as code or in the rich editor,
 * reviewing the assistant's changes, versions, exports, tabs and pictures. A test either asks the
 * assistant for a document or stores one with `prepareCanvas`, whose `address` opens it and whose
 * `savedCode` tells what the service has. Many tests then cut off requests, close pages or edit
 * from two places, and check that no text is lost. Waiting for the save status or for `savedCode`
 * separates what is on the screen from what is stored.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from '@playwright/test';
import type { TiptapEditorHTMLElement } from '@tiptap/core';
import { topButton } from '../support/button';
import {
  askFromCanvas,
  canvasPage,
  chooseInMenu,
  chooseView,
  codeEditor,
  documentEditor,
  editCode,
  expectSaveStatus,
  prepareCanvas,
} from '../support/canvas';
import { expectTurnEnded, say, send } from '../support/composer';
import { expect, expectAccessible, openAs, test } from '../test';

/**
 * The assistant's edits add this sentence, so its presence or its count tells which of them have
 * been applied.
 */
const REMINDER = 'Look at the tide table first.';
const NOTES = { type: 'markdown', title: 'Notes', code: '# Notes\n\nFirst thought' };
/**
 * Looks only inside the dialog, since the chat may contain the same words.
 */
const shown = (page: Page, text: string) => page.getByRole('dialog').getByText(text, { exact: true });
/**
 * Several versions can contain the same text, and Playwright would refuse to act on more than one
 * match.
 */
const storedVersion = (page: Page, reason: string) =>
  page.getByRole('dialog').getByRole('group').filter({ hasText: reason }).first();

async function exportAs(page: Page, format: string) {
  await topButton(page, 'Export').click();
  // Waits from before the click, as the download could otherwise begin unnoticed.
  const saving = page.waitForEvent('download');
  await topButton(page, format).click();
  const file = await saving;
  // Latin-1 turns each byte into one character, so plain words can be found in binary files too.
  return { name: file.suggestedFilename(), bytes: await readFile(await file.path(), 'latin1') };
}

test('a document is created, edited, patched, reviewed, restored and exported', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'Write a document');
  await expect(shown(page, 'Lip balm')).toBeVisible();
  await expectSaveStatus(page, 'Saved');
  await look('canvas document');

  await editCode(page, (code) => code.replace('Lip balm', 'Sun cream'));
  await askFromCanvas(page, 'Patch it');
  // The change is only proposed at this point, so the reminder must not be in the document yet.
  await expect(shown(page, 'Canvas update prepared for review. · 1 change')).toBeVisible();
  await expect(shown(page, REMINDER)).toBeHidden();

  // An edit during the review. The proposal is adapted to it and can still be accepted.
  await editCode(page, (code) => code.replace('A warm coat', 'Two coats'));
  await expect(page.getByText('rebased onto current code')).toBeVisible();
  await look('canvas review');
  await expectAccessible(page);
  await topButton(page, 'Accept').click();
  // All three have to be there: the assistant's reminder, the edit made before the patch, and the
  // one made during the review.
  for (const text of [REMINDER, 'Sun cream', 'Two coats, also in July'])
    await expect(shown(page, text)).toBeVisible();

  await askFromCanvas(page, 'Insert a reminder');
  await expect(shown(page, 'Put a reminder under the title')).toBeVisible();
  // Changes the title and the text below it, which is where the reminder should go. This time the
  // proposal no longer fits, and can only be rejected.
  await editCode(page, (code) =>
    code.replace('For one long day', 'My own line.\n\nFor a day').replace('# Packing', '# Our'),
  );
  await expect(page.getByText('current code changed')).toBeVisible();
  await expect(topButton(page, 'Accept')).toBeDisabled();
  await topButton(page, 'Reject').click();

  // The last edit isn't saved yet, so restoring has to save it first. Otherwise, the backup would lack it.
  await editCode(page, (code) => code.replace('My own line.', 'My last line.'));
  await chooseInMenu(page, 'Version History');
  const restore = async (reason: string) => {
    await storedVersion(page, reason).getByRole('button').click();
    await topButton(page, 'Restore').click();
  };
  await expect(page.getByText('Canvas created')).toBeVisible();
  await look('canvas versions');
  await expectAccessible(page);
  await restore('Canvas created');
  await expect(shown(page, 'Lip balm')).toBeVisible();
  // The list of versions closes after restoring, so it has to be opened again for the next one.
  await expect(page.getByText('Canvas created')).toBeHidden();
  await chooseInMenu(page, 'Version History');
  // Restoring stores the replaced text first, which makes it possible to undo it.
  await restore('Pre-restore backup');
  await expect(shown(page, 'My last line.')).toBeVisible();

  // The name still comes from the document's title, although the heading in the text has been
  // changed above.
  expect(await exportAs(page, 'Markdown')).toEqual({
    name: 'Packing-list.md',
    bytes: expect.stringContaining('Sun cream'),
  });
  expect(await exportAs(page, 'PDF')).toEqual({
    name: 'Packing-list.pdf',
    bytes: expect.stringMatching(/^%PDF/),
  });
  // A Word file is a ZIP archive, in which the names of the contained files are readable without
  // unpacking.
  expect(await exportAs(page, 'Word')).toEqual({
    name: 'Packing-list.docx',
    bytes: expect.stringContaining('word/document.xml'),
  });
});

test('edits made offline survive a reload, and reach the service later', async ({ page, open, look }) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [NOTES]);
  await page.goto(canvas.address);
  await expect(shown(page, 'First thought')).toBeVisible();

  // Cuts off only the canvas requests. With the whole browser offline, the page itself couldn't be
  // loaded again below.
  await page.route('**/api/chats/*/canvas', (route) => route.abort());
  await editCode(page, (code) => `${code}\n\nWritten at sea`);
  await expectSaveStatus(page, 'Offline');
  await look('canvas offline');
  await page.goto(canvas.address);
  // The service hasn't received this text, so it must come from what the browser has kept.
  await expect(shown(page, 'Written at sea')).toBeVisible();
  await expectSaveStatus(page, 'Offline');

  await page.unrouteAll();
  await page.goto(canvas.address);
  // The app may save the text even before it opens the canvas.
  await expect.poll(canvas.savedCode).toContain('Written at sea');
});

test('a document opens in a browser that keeps no site data', async ({ page, open }) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [NOTES]);
  await page.addInitScript(() => {
    // Imitates a browser that blocks site data: writing to storage throws, a lock is refused
    // through a rejected promise, and even reading `window.sessionStorage` throws. It has to be in
    // place before the app's code runs.
    const refuse = () => {
      throw new DOMException('The request was denied.', 'SecurityError');
    };
    Storage.prototype.setItem = refuse;
    LockManager.prototype.request = async () => refuse();
    Object.defineProperty(window, 'sessionStorage', { get: refuse });
  });
  await page.goto(canvas.address);
  await expect(shown(page, 'First thought')).toBeVisible();
});

test('if two tabs edit the same document offline and are closed, both texts are kept', async ({
  page,
  open,
  context,
}) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [NOTES]);
  // Both tabs belong to the same browser context, so they share its storage, unlike two devices.
  const tabs = { first: await context.newPage(), second: await context.newPage() };
  for (const tab of Object.values(tabs)) {
    await tab.goto(canvas.address);
    await expect(shown(tab, 'First thought')).toBeVisible();
  }
  await context.setOffline(true);
  for (const [name, tab] of Object.entries(tabs)) {
    await editCode(tab, (code) => `${code}\n\nFrom the ${name}`);
    await expectSaveStatus(tab, 'Offline');
  }
  // Closed while still offline, so neither tab can send its text. That is left to the page opened
  // below.
  for (const tab of Object.values(tabs)) await tab.close();
  await context.setOffline(false);

  await page.goto(canvas.address);
  // The later edit becomes the current text, and the earlier one is kept as a version.
  await expect(shown(page, 'From the second')).toBeVisible();
  await expectSaveStatus(page, 'Saved');
  await chooseInMenu(page, 'Version History');
  await expect(storedVersion(page, 'From the first')).toBeVisible();
});

test('if two devices edit the same document, the second one asks which text to keep', async ({
  page,
  open,
  browser,
  baseURL,
  look,
}) => {
  const person = await open('/', { pace: 0 });
  const canvas = await prepareCanvas(page, person, [NOTES]);
  await page.goto(canvas.address);
  await expect(shown(page, 'First thought')).toBeVisible();

  // A page from `browser` has a context of its own, without the storage of the first page, like a
  // second device.
  const other = await browser.newPage({ baseURL });
  await openAs(other, person, canvas.address);
  await editCode(other, (code) => `${code}\n\nFrom the tablet`);
  await expectSaveStatus(other, 'Saved');
  await other.close();

  // This page still builds on the text from before the tablet's edit, so saving it would overwrite
  // that edit.
  await editCode(page, (code) => `${code}\n\nFrom the phone`);
  await expect(topButton(page, 'Use saved version')).toBeVisible();
  await look('canvas conflict');
  await expectAccessible(page);
  await topButton(page, 'Keep local edits').click();
  await expectSaveStatus(page, 'Saved');
  await expect(shown(page, 'From the phone')).toBeVisible();
  // Asks just once, without polling, so the status has to be "Saved" before.
  expect(await canvas.savedCode()).toContain('From the phone');

  await chooseInMenu(page, 'Version History');
  // Keeping the local text doesn't discard the other one, which can still be restored.
  await page.getByRole('group').filter({ hasText: 'From the tablet' }).first().getByRole('button').click();
  await topButton(page, 'Restore').click();
  await expect(shown(page, 'From the tablet')).toBeVisible();
});

test('the rich editor changes only what the user changes', async ({ page, open, look }) => {
  await open('/', { pace: 0 });
  await say(page, 'Start a logbook');
  // The picture only loads with the user's token, which the document's page doesn't have.
  const picture = page.getByRole('dialog').getByRole('img', { name: 'The harbour at dusk' });
  await expect(picture).toHaveAttribute('src', /^data:image\/jpeg/);
  await expect(canvasPage(page, 'Diagram').getByText('Holm')).toBeVisible();
  await look('canvas logbook');

  await topButton(page, 'Edit').click();
  // Read before the rich editor opens, to prove below that opening it doesn't rewrite the
  // Markdown.
  const original = await codeEditor(page).inputValue();
  await chooseView(page, 'Split view');
  const editor = documentEditor(page);
  await expect(editor.locator('.drawing svg')).toHaveCount(2);
  // The hash in the name keeps a browser from using the old editor after an update.
  await expect(editor.locator('body script[src]')).toHaveAttribute('src', /\.[\da-f]{32}\.JS$/);
  const editedPicture = editor.getByRole('img', { name: 'The harbour at dusk' });
  await expect(editedPicture).toHaveAttribute('src', /^data:image\/jpeg/);
  await expect(codeEditor(page)).toHaveValue(original);

  await editor.getByText('Wind & weather').click({ position: { x: 2, y: 8 } });
  // The editor notices a moved cursor later than Playwright presses the next key.
  const moveCursor = async (key: string, offset: number) => {
    await page.keyboard.press(key);
    // The cursor's place within its paragraph or heading, counted from 0, as the editor itself
    // sees it.
    const cursor = (field: TiptapEditorHTMLElement) => field.editor?.state.selection.$from.parentOffset;
    await expect.poll(() => editor.getByRole('textbox').evaluate(cursor)).toBe(offset);
  };
  await moveCursor('Home', 0);
  await topButton(page, 'Bold').click();
  // The click on "Bold" takes the focus for a moment. Letters typed before it is back would be
  // lost.
  await expect(editor.getByRole('textbox')).toBeFocused();
  await page.keyboard.type('Today: ');
  await editor.getByRole('checkbox').last().check();
  // Two replacements in the original give the whole expected text, so a change anywhere else fails
  // the test. The space after "Today:" belongs behind the asterisks, since Markdown doesn't end
  // bold text after a space.
  const edited = original.replace('Wind &', '**Today:** Wind &').replace('- [ ] Count', '- [x] Count');
  await expect(codeEditor(page)).toHaveValue(edited);
  await look('canvas split');

  // In Firefox, a click outside of the editor first sends a focus event to the document. The app must not move the
  // focus then, as the clicked control is about to get it.
  const isLeftAlone = () => {
    (document.activeElement as HTMLElement).blur();
    // Listeners run before `dispatchEvent` returns, so the next line already sees whether one of
    // them has moved the focus.
    document.dispatchEvent(new FocusEvent('focus'));
    return document.activeElement === document.body;
  };
  expect(await page.evaluate(isLeftAlone)).toBe(true);
  await chooseView(page, 'Preview');
  await look('canvas rich editor');
  await editor.getByRole('heading', { name: 'Logbook' }).click();
  await expect(topButton(page, 'Heading 1')).toHaveAttribute('aria-pressed', 'true');
  // Enter has to come at the end, after 7 letters. Anywhere else, it would split the heading.
  await moveCursor('End', 'Logbook'.length);
  await page.keyboard.press('Enter');
  await topButton(page, 'Link').click();
  // Closing the link's field without an address has to bring the focus back to the text.
  await page.keyboard.press('Escape');
  await expect(editor.getByRole('textbox')).toBeFocused();
  await topButton(page, 'Link').click();
  await page.getByRole('textbox', { name: 'Add link' }).fill('ferries.example');
  await topButton(page, 'Add').click();
  await expect(editor.getByRole('link')).toHaveAttribute('href', 'https://ferries.example');
  const choosing = page.waitForEvent('filechooser');
  await topButton(page, 'Image').click();
  await (await choosing).setFiles('local-service/assistant/files/harbour-at-dusk.jpg');
  // Shown before it is uploaded, which goes on without the editor.
  await expect(editor.locator('img[src^="data:"]')).toHaveCount(2);
  await chooseInMenu(page, 'Code');
  // Retried until the uploaded picture has a stored address instead of its data. As a dot doesn't
  // match a line break, link and picture have to be in the same paragraph.
  await expect(codeEditor(page)).toHaveValue(
    /^# Logbook\n\n<https:\/\/ferries\.example>.*!\[\]\(http.*canvas-image/,
  );
});

test('the rich editor formats pasted Markdown, and offers no list within a table', async ({
  page,
  open,
  look,
}) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [{ ...NOTES, code: '- first' }]);
  await page.goto(canvas.address);
  await topButton(page, 'Edit').click();
  await chooseView(page, 'Preview');
  const field = documentEditor(page).getByRole('textbox');
  await field.getByText('first').click();
  await page.keyboard.press('Enter');
  // The first Enter adds an empty item, and the second one leaves the list.
  await page.keyboard.press('Enter');
  const paste = (copied: Record<string, string>) =>
    field.evaluate((target, kinds) => {
      // An event made by a script inserts nothing by itself, so the text that appears is the work
      // of the editor's own paste handler.
      const clipboardData = new DataTransfer();
      for (const [kind, text] of Object.entries(kinds)) clipboardData.setData(kind, text);
      target.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
    }, copied);
  await paste({ 'text/plain': '- [ ] pay the rent\n\n## Next\n\nA' });
  // A text copied in a code editor.
  await paste({
    'text/plain': '*word*',
    'text/html': '<div><span style="color: red">*word*</span></div>',
    'vscode-editor-data': '{"mode":"markdown"}',
  });
  await expect(field.getByRole('heading', { name: 'Next' })).toBeVisible();
  await topButton(page, 'Table').click();
  await expect(topButton(page, 'Bulleted list')).toBeDisabled();
  await look('canvas table');
  await page.keyboard.type('- a');
  await page.keyboard.press('Tab');
  await paste({ 'text/plain': 'b\nc', 'text/html': '<ul><li>b</li><li>c</li></ul>' });
  await chooseInMenu(page, 'Code');
  // The pasted tasks get "*" as their marker, as two neighbouring lists with "-" would become one.
  // In the table, "- a" stays plain text, and the pasted list becomes "b<br>c", because a cell
  // can't hold several lines.
  await expect(codeEditor(page)).toHaveValue(
    /^- first\n\n\* \[ \] pay the rent\n\n## Next\n\nA\*word\*\n\n\| (\\)?- a \| b<br>c \|.*\n\| ---/,
  );
});

test('the text contains a name for a pasted picture until it is stored, also after "Done" and a restart', async ({
  page,
  open,
}) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [{ ...NOTES, code: 'Dusk' }]);
  await page.goto(canvas.address);
  const paste = async (kind: 'file' | 'address') => {
    await topButton(page, 'Edit').click();
    await chooseView(page, 'Preview');
    const field = documentEditor(page).getByRole('textbox');
    await field.click();
    await page.keyboard.press('Control+End');
    await field.evaluate((target, kind) => {
      const read = FileReader.prototype.readAsDataURL;
      // Holds back the reading of the picture until the event "read", which is sent after "Done".
      // So the picture isn't ready until the editor has been left.
      FileReader.prototype.readAsDataURL = function (file) {
        addEventListener('read', () => read.call(this, file));
      };
      const picture = new File(['dusk'], 'dusk.png', { type: 'image/png' });
      const clipboardData = new DataTransfer();
      if (kind === 'file') clipboardData.items.add(picture);
      // Safari pastes a picture as HTML.
      else clipboardData.setData('text/html', `<img src="${URL.createObjectURL(picture)}">`);
      target.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
    }, kind);
    await page.keyboard.type(' at sea');
    await topButton(page, 'Done').click();
    // Runs inside the editor's own window, where the held reading listens for the event.
    await field.evaluate(() => dispatchEvent(new Event('read')));
  };

  let store = () => {};
  const isStored = new Promise<void>((resolve) => {
    // Hands `resolve` to the outside, so that the test decides when the last request of the upload
    // may go on.
    store = resolve;
  });
  await page.route('**/attachments/finalize', (route) => isStored.then(() => route.continue()));
  await paste('file');
  // The upload is still held here, so the saved text contains the temporary name. The words typed
  // after the picture must already be behind it.
  await expect.poll(canvas.savedCode).toMatch(/^Dusk!\[\]\(pasted:\S+\) at sea$/);
  store();
  await expect.poll(canvas.savedCode).toMatch(/^Dusk!\[\]\(http\S+canvas-image\S+\) at sea$/);

  // Now the upload fails at its beginning. The address of the pasted picture ends with its page,
  // so after the reload the app needs a copy of its own to try again.
  await page.route('**/attachments/signed-url', (route) => route.abort());
  await paste('address');
  await expect.poll(canvas.savedCode).toMatch(/ at sea!\[\]\(pasted:\S+\) at sea$/);
  await page.goto(canvas.address);
  await page.unroute('**/attachments/signed-url');
  await expect.poll(canvas.savedCode).toMatch(/ at sea!\[\]\(http\S+\) at sea$/);
});

test('replies and their code open as tabs, which can be closed and opened again', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'Show me some code');
  await look('canvas button');
  await page.getByRole('button', { name: 'Open in canvas' }).first().click();
  await editCode(page, (code) => `${code} // mine`);
  await topButton(page, 'Close canvas').click();
  // The same button has to bring back the edited code, and not the code from the reply.
  await page.getByRole('button', { name: 'Open in canvas' }).first().click();
  await chooseInMenu(page, 'Code');
  await expect(page.getByRole('dialog').getByText('// mine')).toBeVisible();
  await askFromCanvas(page, 'A flowchart, please');
  await expect(canvasPage(page, 'The way to Skerry').getByText('Strong wind?')).toBeVisible();
  await askFromCanvas(page, 'The query, please');
  await expect(page.getByRole('tab')).toHaveCount(3);
  await look('canvas tabs');

  await topButton(page, 'Close tab: First boats').click();
  // A closed tab stays in the menu, which counts it, and can be opened from there.
  await chooseInMenu(page, '1 closed tab');
  await topButton(page, 'First boats. CODE').click();
  await expect(page.getByRole('tab', { name: 'First boats', selected: true })).toBeVisible();
});

test('the assistant replaces, rewrites and revises a document, and then deletes it', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'Write a document');
  await askFromCanvas(page, 'Replace something');
  await expect(page.getByText('Canvas update prepared for review. · 1 change · 1 skipped')).toBeVisible();
  await topButton(page, 'Accept').click();
  // The count tells the three ways apart: the accepted replacement gives one reminder, the
  // rewriting a second, and the revision a third, the last two without a review.
  await expect(shown(page, REMINDER)).toHaveCount(1);
  await askFromCanvas(page, 'Rewrite it');
  await expect(shown(page, REMINDER)).toHaveCount(2);
  await askFromCanvas(page, 'Revise it');
  await expect(shown(page, REMINDER)).toHaveCount(3);

  await askFromCanvas(page, 'A logo, please');
  await expect(canvasPage(page, 'Harbour logo').getByRole('img')).toBeVisible();
  await expect(page.getByRole('tab')).toHaveCount(2);
  await askFromCanvas(page, 'Discard the list');
  await expect(page.getByText('The packing list is gone.')).toBeVisible();
  await page.getByRole('button', { name: 'Harbour logo' }).click();
  await expect(page.getByRole('heading', { name: 'Harbour logo' })).toBeVisible();
  // With one document left, there is no row of tabs.
  await expect(page.getByRole('tab')).toHaveCount(0);
});

test('an edit that arrived while the user was away waits for review', async ({ page, open }) => {
  await open('/', { pace: 0 });
  await say(page, 'Write a document');
  await expectSaveStatus(page, 'Saved');
  // Closing the canvas sends a PUT request. Its answer is awaited before the chat goes on, so that
  // this request isn't mixed up with the next turn.
  const closed = page.waitForResponse((answer) => answer.request().method() === 'PUT');
  await topButton(page, 'Close canvas').click();
  await closed;

  await expectTurnEnded(page);
  const request = page.waitForRequest('**/api/chat/harness');
  // The service gets the message and answers it in full, but the app sees a failed request. So the
  // edit exists without having reached this page.
  await page.route('**/api/chat/harness', (route) => route.fetch().then(() => route.abort()));
  await send(page, 'Patch it');
  const { chatId } = (await request).postDataJSON();
  await page.goto('about:blank');
  // Waits for the handler above, and so for the end of the service's answer. Opening the chat
  // earlier could miss the edit.
  await page.unrouteAll({ behavior: 'wait' });
  await page.goto(`/?chatId=${chatId}`);
  await page.getByRole('button', { name: 'Open in canvas' }).last().click();
  await expect(shown(page, 'Canvas update prepared for review. · 1 change')).toBeVisible();
  await topButton(page, 'Accept').click();
  await expect(shown(page, REMINDER)).toBeVisible();
});

test('a project opens by itself, after its turn and when the chat is opened again', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0 });
  // Without a stored canvas, the app can only find the project in the reply.
  await page.route('**/api/chats/*/canvas', (route) => route.abort());
  const request = page.waitForRequest('**/api/chats/*/canvas');
  await say(page, 'Make an archive');
  await expect(shown(page, 'Lip balm')).toBeVisible();
  // The address ends with the chat's id and "/canvas", so the id is the last part but one.
  const chatId = (await request).url().split('/').at(-2);
  // Removes the browser's copy before the app can read it. As the canvas requests still fail, the
  // reply is the only source left.
  await page.addInitScript((id) => localStorage.removeItem(`marrowtide-canvas-state:${id}`), chatId);
  await page.goto(`/?chatId=${chatId}`);
  await expect(shown(page, 'Lip balm')).toBeVisible();
});

test('in a chat with a project, a later reply with files leaves it closed, and another opens as a document of its own', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'Make an archive');
  await expect(shown(page, 'Lip balm')).toBeVisible();
  await topButton(page, 'Close canvas').click();
  const projectFile = page.waitForResponse(/\/project\?.*path=/);
  await say(page, 'Give me the PDF');
  // Waits for the whole file, since an app that wrongly opens the canvas could do so as late as
  // that. If it did, the next message couldn't be typed.
  await (await projectFile).finished();
  // An open canvas would cover the composer.
  await say(page, 'Hello');
  await expectTurnEnded(page);
  await page.getByRole('button', { name: 'Open in canvas' }).last().click();
  await expect(page.getByRole('dialog').getByRole('tab')).toHaveCount(2);
  await expect(shown(page, 'Lip balm')).toBeHidden();
});

test('pictures appear in a table and in a link', async ({ page, open, look }) => {
  const picture = `data:image/jpeg;base64,${await readFile('local-service/assistant/files/harbour-at-dusk.jpg', 'base64')}`;
  // The pictures are part of the text itself, so no request is needed. One is in a table's cell,
  // and the other is the content of a link.
  const code = `| Place | View |\n|---|---|\n| Holm | ![Holm](${picture}) |\n\nSee [![Skerry](${picture})](https://a.example) from the boat.`;
  await page.goto((await prepareCanvas(page, await open('/', { pace: 0 }), [{ ...NOTES, code }])).address);
  for (const name of ['Holm', 'Skerry']) await expect(page.getByRole('img', { name })).toBeVisible();
  await look('canvas pictures');
});

test('pictures that couldn’t be loaded appear when the connection is back', async ({
  page,
  open,
  context,
}) => {
  await open('/', { pace: 0 });
  const pictures = '**/api/attachments/file?*';
  await page.route(pictures, (route) => route.abort());
  await say(page, 'Start a logbook');
  const picture = page.getByRole('dialog').getByRole('img', { name: 'The harbour at dusk' });
  // As long as the picture is missing, its description stands in its place as text.
  await expect(page.getByRole('dialog').getByText('The harbour at dusk')).toBeVisible();
  await page.unroute(pictures);
  // Going offline and back makes the browser fire its "online" event. Allowing the requests again
  // doesn't do that, and the page isn't reloaded.
  await context.setOffline(true);
  await context.setOffline(false);
  await expect(picture).toBeVisible();
});
