/*
 * Checks that nothing the user has written, scrolled to or focused is lost when something else
 * happens at the same time: a reply arrives, another window saves, a page reloads or a tab
 * changes. The tests prepare documents, bring the user into the middle of an action, cause the
 * disturbance and go on typing. Keys are mostly sent to the page and not to a field, so they land
 * wherever the focus is and reveal it if the focus or the cursor has moved. Held replies and
 * second windows decide when the disturbance comes.
 */
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import {
  canvasPage,
  chooseInMenu,
  chooseView,
  closeCanvas,
  codeEditor,
  documentEditor,
  editCode,
  expectSaveStatus,
  prepareCanvas,
} from '../support/canvas';
import { composerField, say, send } from '../support/composer';
import { openAs } from '../support/openAs';
import { expect, test } from '../test';

const NOTES = { type: 'markdown', title: 'Notes', code: 'First thought' };
const LIST = { type: 'markdown', title: 'List', code: 'Bread' };
/**
 * A long paragraph, a list, a formula, a table and a code block. They take up different heights as
 * source and as formatted text, so a place in one view can't be carried over to the other by its
 * scroll position.
 */
const DAYS = [
  'Fog until noon, then a light breeze from the west. '.repeat(12),
  '- bread\n- water\n- rope\n- a lamp',
  '$$\nv = \\frac{s}{t}\n$$',
  '| Port | Hour |\n|---|---|\n| Holm | 9 |\n| Skerry | 11 |',
  '```js\nsail();\nrest();\n```',
];
/**
 * A modal dialog moves the focus to its input when it opens.
 */
const DIALOG = '<dialog><input></dialog><script>document.querySelector("dialog").showModal()</script>';
/**
 * Checking or submitting a form with an empty required field can focus that field, and so does a
 * click on its label.
 */
const FORM =
  '<form><label><input required></label></form><script>for (const act of ["reportValidity", "requestSubmit"]) document.forms[0][act](); document.querySelector("label").click()</script>';
const WORDS = ['one', 'two', 'three', 'four', 'five', 'six'];

/** Types six words without looking at the screen. After three of them, `event` happens. */
async function typeDuring(page: Page, event: () => Promise<unknown>) {
  // Each half starts with a space, so the six words join up if nothing disturbs them. A key that
  // goes elsewhere leaves a gap.
  await page.keyboard.type(` ${WORDS.slice(0, 3).join(' ')}`, { delay: 30 });
  await event();
  await page.keyboard.type(` ${WORDS.slice(3).join(' ')}`, { delay: 30 });
}
/**
 * Has no anchors, so it accepts any text before and after, but the six words must stand together
 * in order.
 */
const TYPED_WORDS = new RegExp(WORDS.join(' '));

/** Sends a message, but holds back the reply. The returned function lets it arrive. */
async function sendAndHoldReply(page: Page, text: string) {
  // The promise runs its function at once, so this empty function has already been replaced when
  // it is returned.
  let releaseReply = () => {};
  const isReleased = new Promise<void>((resolve) => {
    releaseReply = resolve;
  });
  // Has to be in place before the message is sent. It catches a single request, so later messages
  // get their replies without delay.
  await page.route('**/api/chat/harness', (route) => isReleased.then(() => route.continue()), { times: 1 });
  await send(page, text);
  return releaseReply;
}

/**
 * Expects an open document that isn't being edited yet. The rich editor is reached through the
 * code editor's Preview and needs a click to get the focus.
 */
async function putCursorAtEnd(page: Page, editor: 'code' | 'rich') {
  await topButton(page, 'Edit').click();
  if (editor === 'code') await codeEditor(page).focus();
  else {
    await chooseView(page, 'Preview');
    await documentEditor(page).getByRole('textbox').click();
  }
  await page.keyboard.press('Control+End');
}

for (const editor of ['code', 'rich'] as const)
  test(`a new document doesn’t open while the user is writing in another one: ${editor} editor`, async ({
    page,
    open,
    look,
  }) => {
    const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [NOTES]);
    await page.goto(canvas.address);
    await closeCanvas(page);
    const releaseReply = await sendAndHoldReply(page, 'A logo, please');
    await page.getByRole('button', { name: 'Open in canvas' }).first().click();
    await putCursorAtEnd(page, editor);
    // The reply arrives between the third and the fourth word. Waiting for the new tab makes sure
    // that the last three are typed after the document has arrived.
    await typeDuring(page, async () => {
      releaseReply();
      await expect(page.getByRole('tab', { name: 'Harbour logo, new' })).toBeVisible();
    });
    await look('canvas new tab');
    // The text is read as the value of the code field, so the rich editor has to give way to it
    // first.
    if (editor === 'rich') await chooseInMenu(page, 'Code');
    await expect(codeEditor(page)).toHaveValue(TYPED_WORDS);
    await page.getByRole('tab', { name: 'Harbour logo, new' }).click();
    // Once opened, the tab is no longer called new.
    await expect(page.getByRole('tab', { name: 'Harbour logo', selected: true })).toBeVisible();
  });

test('a page keeps what the user has filled in, and doesn’t take the focus from the editor', async ({
  page,
  open,
  look,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'Make an oracle');
  await closeCanvas(page);
  const releaseReply = await sendAndHoldReply(page, 'A logo, please');
  await page.getByRole('button', { name: 'Harbour oracle' }).click();
  const question = canvasPage(page, 'Harbour oracle').getByRole('textbox');
  await question.fill('Who has the key?');
  // A change of the colour scheme is a second reason to draw the page again, and it mustn't cost
  // the user the text either.
  await page.emulateMedia({ colorScheme: 'dark' });
  releaseReply();
  await expect(page.getByRole('tab', { name: 'Harbour logo, new' })).toBeVisible();
  await expect(question).toHaveValue('Who has the key?');
  await look('canvas page in use');

  // Only the user decides whether the page closes, also with the other buttons that would remove it.
  await topButton(page, 'Close canvas').click();
  await topButton(page, 'Keep editing').click();
  await topButton(page, 'Share').click();
  await topButton(page, 'Publish and get link').click();
  await expect(topButton(page, 'Publish and get link')).toBeHidden();
  await page.keyboard.press('Escape');
  await expect(question).toHaveValue('Who has the key?');
  await question.fill('');

  await chooseView(page, 'Split view');
  const source = await codeEditor(page).inputValue();
  // Adds every focus grab in turn: a selected input, a modal dialog and a form. The paragraph
  // stays open at the end, so whatever is typed next in the source continues 'One'.
  await codeEditor(page).fill(
    `${source}<script>document.querySelector('input').select()</script>${DIALOG}${FORM}<p>One`,
  );
  await expect(canvasPage(page, 'Harbour oracle').getByText('One', { exact: true })).toBeVisible();
  // By now, the scripts above "One" have run.
  await page.keyboard.type(' two');
  // Both words stand together at the end of the source, so the keys went to the editor and not to
  // one of the page's inputs.
  await expect(codeEditor(page)).toHaveValue(/One two$/);
});

test('undoing, copying and printing a document doesn’t affect the chat below it', async ({ page, open }) => {
  await open('/', { pace: 0 });
  await say(page, 'A document between us');
  await closeCanvas(page);
  // Gives the message field something of its own to undo, which the undoing in the document must
  // leave alone.
  await composerField(page).pressSequentially('Half a message');
  await page.getByRole('button', { name: 'Open in canvas' }).click();
  await topButton(page, 'Edit').click();
  await codeEditor(page).press('Control+End');
  await page.keyboard.type('!');
  // One character was typed in the editor, but undo is pressed four times. The spare presses
  // mustn't reach the message below.
  for (let press = 0; press < 4; press++) await page.keyboard.press('Control+z');
  await page.keyboard.type('The end');
  await expect(codeEditor(page)).toHaveValue(/The end$/);

  await topButton(page, 'Done').click();
  // Not awaited here, because the promise is fulfilled by the copying further down. The listener
  // has to exist before the keys are pressed.
  const copied = page.evaluate(
    () =>
      new Promise((resolve) => {
        addEventListener('copy', (event) => resolve(event.clipboardData?.getData('text/plain')));
      }),
  );
  await page.keyboard.press('Control+a');
  await page.keyboard.press('Control+c');
  // The lookahead rejects a copy that contains 'between us', which is in the user's message, on
  // any line. The rest requires the document's last words.
  expect(await copied).toMatch(/^(?!.*between us).*The end/s);
  await page.emulateMedia({ media: 'print' });
  await expect(page.getByText('The packing list is ready')).toBeHidden();

  await page.emulateMedia({ media: 'screen' });
  await closeCanvas(page);
  await expect(composerField(page)).toHaveValue('Half a message');
});

test('Tab indents code like the lines above, which can be undone, and moves the focus after Escape', async ({
  page,
  open,
}) => {
  // Ends with a line break, so the cursor starts on an empty line below one that is indented by
  // four spaces. Tab then has to insert four as well.
  const lines = 'def sail():\n    rest()\n';
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [
    { type: 'python', title: 'Boat', code: lines },
  ]);
  await page.goto(canvas.address);
  await topButton(page, 'Edit').click();
  await codeEditor(page).click();
  await page.keyboard.press('Control+End');
  await page.keyboard.press('Tab');
  await page.keyboard.type('a < b');
  await expect(codeEditor(page)).toHaveValue(`${lines}    a < b`);

  await page.keyboard.press('Control+a');
  // With a selection, Tab adds two spaces to each line: the four before 'a < b' become six.
  // Shift+Tab takes the same two away again.
  await page.keyboard.press('Tab');
  await expect(codeEditor(page)).toHaveValue('  def sail():\n      rest()\n      a < b');
  await page.keyboard.press('Shift+Tab');
  await expect(codeEditor(page)).toHaveValue(`${lines}    a < b`);
  await page.keyboard.press('Control+z');
  // One undo takes back the last step alone, so the text is indented by two spaces again, as it
  // was before Shift+Tab.
  await expect(codeEditor(page)).toHaveValue(/^ {2}def/);

  // In the editor, Tab indents. Escape lets the next Tab move on to the button, so that the
  // keyboard alone is enough to leave.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Tab');
  await expect(topButton(page, 'Copy')).toBeFocused();
});

/**
 * Add moves the text from the field to the list and empties the field. From then on it exists only
 * in what the page shows, not in any input.
 */
const TO_DO = `<input type="checkbox"> <input id="task"> <p id="list"></p>
  <button onclick="list.append(task.value); task.value = ''">Add</button>`;

test('a user who has written something on a page is asked before the page closes', async ({
  page,
  open,
  look,
}) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [
    { type: 'html', title: 'To do', code: TO_DO },
  ]);
  await page.goto(canvas.address);
  const toDo = canvasPage(page, 'To do');
  // A single tick isn't worth a question: Edit and Done go through without one.
  await toDo.getByRole('checkbox').check();
  await topButton(page, 'Edit').click();
  await topButton(page, 'Done').click();

  await toDo.getByRole('textbox').fill('Rope');
  await toDo.getByRole('button', { name: 'Add' }).click();
  // A letter that is typed and deleted leaves the field empty again. The question must come all
  // the same, because 'Rope' is in the list.
  await toDo.getByRole('textbox').pressSequentially('B');
  await toDo.getByRole('textbox').press('Backspace');
  for (const press of ['Refresh', 'Close canvas']) {
    await topButton(page, press).click();
    await expect(page.getByText('What you filled in on this page will be gone.')).toBeVisible();
    if (press === 'Close canvas') await look('canvas page left');
    // Keeps the page as it was, so the second button meets the same state as the first.
    await topButton(page, 'Keep editing').click();
    await expect(toDo.getByText('Rope')).toBeVisible();
  }
});

/**
 * Five fields, one more than the page may have filled in without a question.
 */
const AMOUNTS = ['Bill', 'Tip', 'Guests', 'Taxi', 'Cloakroom'];

for (const [type, what] of [
  ['number', 'numbers'],
  ['checkbox', 'ticks'],
])
  test(`a page with a few ${what} closes without a question, and one with many asks first`, async ({
    page,
    open,
  }) => {
    const code = AMOUNTS.map((name) => `<input type="${type}" aria-label="${name}">`).join('');
    const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [
      { type: 'html', title: 'Dinner', code },
    ]);
    await page.goto(canvas.address);
    const field = (name: string) => canvasPage(page, 'Dinner').getByLabel(name);
    const fill = async (names: string[]) => {
      for (const name of names) await (type === 'number' ? field(name).fill('20') : field(name).check());
    };
    // A number counts as filled if it is 20, a checkbox if it is ticked. Both types share this
    // check, because a checkbox's value is never 20 here.
    const isFilled = () =>
      field('Bill').evaluate((input: HTMLInputElement) => input.checked || input.value === '20');
    await fill(AMOUNTS.slice(0, 4));
    await topButton(page, 'Refresh').click();
    // The fields are empty again, so the page was reloaded although four of them had been filled
    // in. Polling gives it time to load.
    await expect.poll(isFilled).toBe(false);
    // The fifth one makes the difference: the same button now asks first.
    await fill(AMOUNTS);
    await topButton(page, 'Refresh').click();
    await topButton(page, 'Keep editing').click();
    expect(await isFilled()).toBe(true);
  });

test('a deleted document stays open while the user writes in it, and afterwards as a closed tab', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'A logo, please');
  await closeCanvas(page);
  await say(page, 'Write a document');
  await closeCanvas(page);
  const releaseReply = await sendAndHoldReply(page, 'Discard the list');
  await page.getByRole('button', { name: 'Open in canvas' }).first().click();
  await putCursorAtEnd(page, 'code');
  await typeDuring(page, async () => {
    // The request that saves the deletion shows that the app has dealt with it. The wait starts
    // before the reply is released, and typing goes on after the request.
    const saved = page.waitForRequest(
      (request) => request.method() === 'PUT' && !!request.postData()?.includes('deletedDocumentIds'),
    );
    releaseReply();
    await saved;
  });
  await expect(codeEditor(page)).toHaveValue(TYPED_WORDS);
  await topButton(page, 'Close tab: Packing list').click();
  await chooseInMenu(page, '1 closed tab');
  // The deleted document can still be opened from the closed tabs, with the words typed after its
  // deletion.
  await topButton(page, 'Packing list. MARKDOWN').click();
  await expect(page.getByRole('dialog').getByText(TYPED_WORDS)).toBeVisible();
});

test('a change in another window changes neither the view nor the focus', async ({ page, open, context }) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [LIST, NOTES]);
  await page.goto(canvas.address);
  await putCursorAtEnd(page, 'code');
  const other = await context.newPage();
  await other.goto(canvas.address);
  await typeDuring(page, async () => {
    // The other window switches to List and changes that, while this one is writing in Notes. So
    // two documents of the same chat change at once.
    await other.getByRole('tab', { name: 'List' }).click();
    await editCode(other, (code) => `${code}, butter`);
    await expectSaveStatus(other, 'Saved');
    // Gives this window something new to save after the other one has saved. Together with the
    // space before 'four' it makes two, which is why the last check expects two after 'three'.
    await page.keyboard.type(' ');
    await expect.poll(canvas.savedCode).toContain('butter');
    await expectSaveStatus(page, 'Saved');
  });
  await expect(codeEditor(page)).toBeFocused();
  await expect(codeEditor(page)).toHaveValue(/First thought one two three {2}four five six/);
});

for (const editor of ['code', 'rich'] as const)
  test(`the cursor keeps its place when another window changes the text around it: ${editor} editor`, async ({
    page,
    open,
    context,
  }) => {
    const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [NOTES]);
    await page.goto(canvas.address);
    await putCursorAtEnd(page, editor);
    await page.keyboard.type(' one');
    // The other window must load the text with ' one' in it, or its own edit would be based on the
    // older text.
    await expectSaveStatus(page, 'Saved');
    const other = await context.newPage();
    await other.goto(canvas.address);
    // 'Above' and two line breaks put 7 characters before the cursor. If it kept its old position,
    // 17, ' two' would land after 'First thou' and not after 'one'.
    await editCode(other, (code) => `Above\n\n${code}\n\nBelow`);
    await expectSaveStatus(other, 'Saved');

    // The app looks for changes when the user returns to it.
    await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    if (editor === 'code') await expect(codeEditor(page)).toHaveValue(/Above/);
    else await expect(documentEditor(page).getByText('Above')).toBeVisible();
    await page.keyboard.type(' two');
    // The new text on both sides and the words typed here are joined without a question, as they
    // don't touch the same place.
    await expect.poll(canvas.savedCode).toBe('Above\n\nFirst thought one two\n\nBelow');
  });

test('a page that another window has changed isn’t reloaded while the user is filling it in', async ({
  page,
  open,
  context,
}) => {
  // The other window changes the paragraph from six to seven and leaves the field alone, so the
  // paragraph tells which version is shown.
  const form = { type: 'html', title: 'Crew', code: '<input aria-label="Name"><p>Aboard at six' };
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [form]);
  await page.goto(canvas.address);
  const crew = canvasPage(page, 'Crew');
  await crew.getByRole('textbox').fill('Ines');
  const other = await context.newPage();
  await other.goto(canvas.address);
  await editCode(other, (code) => code.replace('six', 'seven'));
  await expectSaveStatus(other, 'Saved');

  // Starts to wait before the event that makes the app read the canvas. Without this, the check
  // below could run before the change has even arrived.
  const isRead = page.waitForResponse(/\/canvas$/);
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await isRead;
  // Longer than a changed page waits for a pause in the typing.
  await page.waitForTimeout(1000);
  await expect(crew.getByRole('textbox')).toHaveValue('Ines');
  // The new version was held back, not lost: refreshing asks about the name first, and then shows
  // the changed paragraph.
  await topButton(page, 'Refresh').click();
  await button(page, 'Discard').click();
  await expect(crew.getByText('Aboard at seven')).toBeVisible();
});

test('a document stays at the same place when the user edits it, or looks at another one', async ({
  page,
  open,
  look,
}) => {
  // The five samples take turns, so day 35 has the code block (34 % 5 is 4) and day 36 the long
  // paragraph again.
  const days = Array.from(
    { length: 90 },
    (_, index) => `## Day ${index + 1}\n\n${DAYS[index % DAYS.length]}`,
  );
  const diary = { ...NOTES, title: 'Diary', code: days.join('\n\n') };
  const canvas = await prepareCanvas(page, await open('/'), [NOTES, diary]);
  await page.goto(canvas.address);
  const day = (number: number) => page.getByRole('heading', { name: `Day ${number}`, exact: true });
  // Finds the character 20 pixels inside the upper left corner of the text field and returns the
  // text from there on, 20 characters unless told otherwise. This tells which part of the source
  // is at the top, whatever the height of its lines.
  const topOfEditor = (length = 20) =>
    codeEditor(page).evaluate((field: HTMLTextAreaElement, most) => {
      const { left, top } = field.getBoundingClientRect();
      const place = document.caretPositionFromPoint(left + 20, top + 20);
      return field.value.slice(place?.offset).slice(0, most);
    }, length);

  await expect(day(1)).toBeInViewport();
  await day(35).evaluate((heading) => heading.scrollIntoView());
  // Day 34 being out of view proves that the text has really scrolled to day 35, and not just near
  // it.
  await expect(day(34)).not.toBeInViewport();
  await look('canvas read');
  await topButton(page, 'Edit').click();
  expect(await topOfEditor()).toContain('Day 35');
  await look('canvas edit');
  // End goes to the end of the line with the cursor. As ', a good one' has to appear in the
  // heading of day 35, the editor must open with the cursor in that line and not at the start or
  // end of the text.
  await page.keyboard.press('End');
  await page.keyboard.type(', a good one');
  expect(await topOfEditor()).toContain('Day 35');
  await topButton(page, 'Done').click();
  await expect(page.getByRole('heading', { name: 'Day 35, a good one' })).toBeInViewport();
  await look('canvas done');

  await topButton(page, 'Edit').click();
  await codeEditor(page).evaluate((field) => field.scrollTo(0, field.scrollTop / 2));
  // The longest sample has 612 characters, so 800 from the top contain a heading wherever the
  // scrolling stops. The first one found is the day that must be in view after Done.
  const [, number] = /## Day (\d+)/.exec(await topOfEditor(800)) ?? [];
  await topButton(page, 'Done').click();
  await expect(day(Number(number))).toBeInViewport();
  await expect(day(35)).not.toBeInViewport();

  await page.getByRole('tab', { name: 'Notes' }).click();
  // Waits until the diary is gone, so that its place has to be found again and isn't simply still
  // there.
  await expect(day(1)).toBeHidden();
  await page.getByRole('tab', { name: 'Diary' }).click();
  await expect(day(Number(number))).toBeInViewport();
});

test('in a long formatted text, a click beside a line puts the cursor at its end, and ArrowDown moves line by line', async ({
  page,
  open,
}) => {
  await page.setViewportSize({ width: 1600, height: 900 });
  const lines = Array.from({ length: 120 }, (_, index) => `Line ${index + 1}`);
  const canvas = await prepareCanvas(page, await open('/'), [{ ...NOTES, code: lines.join('\n\n') }]);
  await page.goto(canvas.address);
  await topButton(page, 'Edit').click();
  await chooseView(page, 'Preview');
  const editor = documentEditor(page);
  const line = editor.getByText('Line 60');
  await line.scrollIntoViewIfNeeded();
  const { x, y, width } = (await line.boundingBox()) ?? { x: 0, y: 0, width: 0 };
  // Clicks 40 pixels to the right of the line's box, where there is no text. The wide window
  // leaves room for that.
  await page.mouse.click(x + width + 40, y + 8);
  await page.keyboard.type(', beside');
  await expect(line).toHaveText('Line 60, beside');
  for (let step = 0; step < 30; step++) await page.keyboard.press('ArrowDown');
  await page.keyboard.type(', below');
  await expect(editor.getByText('below')).toHaveText('Line 90, below');
});

test('code stays at the same place when the user edits it', async ({ page, open }) => {
  // Every third line is wrapped.
  const lines = Array.from(
    { length: 300 },
    (_, at) => `insert ${at} ${at % 3 ? '' : 'harbour '.repeat(30)};`,
  );
  const sql = { type: 'code', language: 'sql', title: 'Ports', code: lines.join('\n') };
  const canvas = await prepareCanvas(page, await open('/'), [sql]);
  await page.goto(canvas.address);
  const shownCode = page.getByRole('dialog').getByText('insert 0 ');
  // The distance of the first line from the top of the window. It shrinks by as much as the code
  // is scrolled, and is negative once the line has left the window.
  const place = () => shownCode.evaluate((text) => text.getBoundingClientRect().top);
  await expect(shownCode).toBeVisible();
  const start = await place();
  await shownCode.hover();
  await page.mouse.wheel(0, 6000);
  await expect.poll(place).toBe(start - 6000);

  await topButton(page, 'Edit').click();
  const edited = await codeEditor(page).evaluate((field) => field.scrollTop);
  // The text field may be up to 300 pixels off, as its lines needn't sit at exactly the same
  // heights as those of the view.
  expect(Math.abs(edited - 6000)).toBeLessThan(300);
  await topButton(page, 'Done').click();
  // Scrolling by 6000 turns a start of 100 into -5900, and -5900 - 100 + 6000 is 0. So this is the
  // distance from the place before the edit.
  await expect.poll(async () => Math.abs((await place()) - start + 6000)).toBeLessThan(300);
});

test('a link in a document leads to its heading', async ({ page, open }) => {
  // Sixty paragraphs after each heading keep the two apart, so that one can be in view without the
  // other.
  const chapters = ['Überblick', '2. Food & drink'].map(
    (title) => `## ${title}\n\n${'Text.\n\n'.repeat(60)}`,
  );
  // The second link shows how a heading becomes an address: the full stop and the & disappear,
  // each space becomes a hyphen, and the two hyphens around the missing & both stay. The first one
  // keeps its umlaut in lower case.
  const guide = `[Overview](#überblick) and [food](#2-food--drink)\n\n${chapters.join('')}`;
  const canvas = await prepareCanvas(page, await open('/'), [{ ...NOTES, code: guide }]);
  await page.goto(canvas.address);
  const food = page.getByRole('heading', { name: 'Food' });
  await page.getByRole('link', { name: 'Overview' }).click();
  await expect(page.getByRole('heading', { name: 'Überblick' })).toBeInViewport();
  await expect(food).not.toBeInViewport();
  // Pressing Enter on the second link checks that the keyboard works as well as the mouse.
  await page.getByRole('link', { name: 'food' }).press('Enter');
  await expect(food).toBeInViewport();
});

test('if a chat opens with two versions of a document, the canvas asks which one to keep', async ({
  page,
  open,
  browser,
  baseURL,
}) => {
  const person = await open('/', { pace: 0 });
  const canvas = await prepareCanvas(page, person, [NOTES]);
  await page.goto(canvas.address);
  await expect(page.getByRole('dialog').getByText('First thought')).toBeVisible();
  // Cuts this page off from the saved canvas, so its edit stays in this browser while the other
  // one saves a different edit.
  await page.route('**/api/chats/*/canvas', (route) => route.abort());
  await editCode(page, (code) => `${code} at sea`);
  await expectSaveStatus(page, 'Offline');
  // A page made by the browser has a context of its own and shares no storage with the first. So
  // it starts from 'First thought', without ' at sea'.
  const other = await browser.newPage({ baseURL });
  await openAs(other, person, canvas.address);
  await editCode(other, (code) => `${code} on land`);
  await expectSaveStatus(other, 'Saved');
  await other.close();

  // The requests have to get through again before the chat is reopened, or the app couldn't learn
  // of the other version.
  await page.unrouteAll();
  await page.goto(canvas.address);
  await topButton(page, 'Keep local edits').click();
  await expect.poll(canvas.savedCode).toBe('First thought at sea');
});

test('if another window changes the same text, the rich editor asks which one to keep', async ({
  page,
  open,
  context,
}) => {
  const canvas = await prepareCanvas(page, await open('/', { pace: 0 }), [NOTES]);
  await page.goto(canvas.address);
  // The cursor is placed before the other window saves, so the rich editor is already open with
  // the old text when the change comes.
  await putCursorAtEnd(page, 'rich');
  const other = await context.newPage();
  await other.goto(canvas.address);
  await editCode(other, (code) => `${code} on land`);
  await expectSaveStatus(other, 'Saved');
  // Both windows add words after 'thought'. At the same place they can't simply be joined, unlike
  // lines above and below, so the user has to choose.
  await page.keyboard.type(' at sea');
  await page.getByText('Review changes').click();
  await topButton(page, 'Keep local edits').click();
  await expect.poll(canvas.savedCode).toBe('First thought at sea');
});
