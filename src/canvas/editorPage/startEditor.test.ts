/** @jest-environment jsdom */
import type { Editor } from '@tiptap/core';

/**
 * `open` replaces this for each case, and the helpers below act on whichever editor it holds.
 */
let editor: Editor;
/**
 * Collects what the page sends to the app, across all tests. It isn't emptied in between.
 */
const posted: { type: string; value?: string; message?: string }[] = [];

beforeAll(() => {
  // jsdom lacks these.
  Range.prototype.getClientRects = () => [] as unknown as DOMRectList;
  Object.assign(window, {
    ClipboardEvent: Event,
    ReactNativeWebView: { postMessage: (json: string) => posted.push(JSON.parse(json)) },
  });
  // An `import` would run before `beforeAll`. The script posts "ready" as soon as it loads, so
  // `ReactNativeWebView` must already exist.
  require('./startEditor');
});

/**
 * Goes through JSON like a message of the app. `receive` catches what an editor throws and posts
 * it as "error" or "log", so a failure shows up in `posted` and not as an exception here.
 */
const send = (message: object) =>
  (window as unknown as { __canvasEditorBridge: (json: string) => void }).__canvasEditorBridge(
    JSON.stringify(message),
  );

/** Opens an editor with the cursor at "|". */
function open(markdown: string) {
  // Each "init" appends another editor to the body. Without this, `querySelector` would return the
  // one of the previous test.
  document.body.replaceChildren();
  send({ type: 'init', value: markdown, editable: true, theme: {}, locale: 'en', copy: {} });
  editor = (document.querySelector('.tiptap') as unknown as { editor: Editor }).editor;
  let cursor = 1;
  // The sign is looked up in the parsed document, because an offset in the markdown isn't a
  // position in the editor. In "a |b", the text begins at 1 and the sign has index 2, so the
  // cursor goes to 3. Removing the sign moves nothing before it, so the position still holds
  // afterwards.
  editor.state.doc.descendants(({ text }, at) => {
    if (text?.includes('|')) cursor = at + text.indexOf('|');
  });
  // Loads the text again without the sign. This also starts a new history, and makes the clean
  // text the value with which `onUpdate` compares. Only the first "|" goes, so those of a table
  // after it stay.
  send({ type: 'setValue', value: markdown.replace('|', '') });
  editor.commands.setTextSelection(cursor);
}

/** Presses a key. Returns whether the editor has handled it, so that the browser doesn't. */
const press = (key: string) =>
  !editor.view.dom.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));

const KEYS: Record<string, string | undefined> = { '\n': 'Enter', '\t': 'Tab' };

/**
 * Does what a browser does with each key: the editor's shortcuts get it first, then the handlers
 * of typed text, such as those that format "*slanted*". Only if none of them takes it is the
 * character inserted.
 */
function type(text: string) {
  for (const key of text) {
    if (press(KEYS[key] ?? key)) continue;
    const { view, state } = editor;
    const { from, to } = state.selection;
    const insert = () => state.tr.insertText(key, from, to);
    if (!view.someProp('handleTextInput', (handle) => handle(view, from, to, key, insert)))
      view.dispatch(insert());
  }
}

/**
 * A kind that wasn't copied gives an empty string, as in a browser. There are no `files`, so
 * `insertPictures` leaves the paste to the other handlers.
 */
function paste(copied: Record<string, string | undefined>) {
  const clipboardData = { getData: (kind: string) => copied[kind] ?? '' };
  editor.view.dom.dispatchEvent(Object.assign(new Event('paste'), { clipboardData }));
}

/**
 * The page only posts a change if the markdown differs from the last one, so a test has to edit
 * something before it asks for this.
 */
const written = () => posted.findLast((message) => message.type === 'change')?.value;

// Each row has the typed text, the expected markdown and, unless the document starts empty, the
// text before. The last two rows differ in their numbers: 1 and 1 count as consecutive, so the
// list is renumbered to 1, 2, 3. With 1, 2, 11, the items keep their own numbers, and the new one
// gets a second 2.
test.each([
  ['2 * 3 * 4 ', '2 * 3 * 4'],
  ['so *slanted* and **bold**', 'so *slanted* and **bold**'],
  ['on [date] at <place>', 'on [date\\] at \\<place>'],
  [' high', '- >160 high', '- >160|'],
  ['s', 'Regards\n--\nAnn', 'Regard|\n--\nAnn'],
  ['s', 'Notes\n\n- \n- ', 'Note|\n- \n- '],
  ['\tb', '```\na    b\n```', '```\na|\n```'],
  ['\n\nnote', '1. one\n\nnote\n\n2. two', '1. one|\n2. two'],
  ['\nnew', '1. one\n2. new\n3. two', '1. one|\n1. two'],
  ['\nnew', '1. one\n2. new\n2. two\n11. three', '1. one|\n2. two\n11. three'],
])('typed %j is written %j', (text, markdown, before = '|') => {
  open(before);
  type(text);
  expect(written()).toBe(markdown);
});

test('a typed formula replaces the selected example, and the next one goes below it', () => {
  open('so| it is');
  for (const formula of ['x = 1', 'y = 2']) {
    // Selects only the formula between the "$$" lines, so typing replaces "E = mc^2" and keeps the
    // delimiters. The second time, the cursor is within the first formula, whose block is code, so
    // the new block goes after it.
    send({ type: 'command', name: 'insertMath' });
    type(formula);
  }
  expect(written()).toBe('so\n\n$$\nx = 1\n$$\n\n$$\ny = 2\n$$\n\nit is');
});

test('a selected formula stays', () => {
  open('|a^2 + b^2');
  // The formula has 9 characters and begins at position 1, so it ends at 10.
  editor.commands.setTextSelection({ from: 1, to: 10 });
  send({ type: 'command', name: 'insertMath' });
  expect(written()).toBe('$$\na^2 + b^2\n$$');
});

test('a table goes below the selected words, and “---” typed into it stays text', () => {
  open('tides|');
  editor.commands.selectAll();
  send({ type: 'command', name: 'insertTable' });
  type('a\t---');
  expect(written()?.split('\n').slice(0, 3)).toEqual(['tides', '', '| a | --- |  |']);
});

test('selected lines become a single block of code, and text again', () => {
  open('a|\n\n**b**\n\nc\nd');
  editor.commands.selectAll();
  // The library makes a block of each paragraph, and `joinCode` merges them. Code has no marks, so
  // "b" is no longer bold when the second command turns the lines into one paragraph with hard
  // breaks.
  send({ type: 'command', name: 'codeBlock' });
  expect(written()).toBe('```\na\nb\nc\nd\n```');
  send({ type: 'command', name: 'codeBlock' });
  expect(written()).toBe('a  \nb  \nc  \nd');
});

test('text beside a new picture stays as it was typed', () => {
  open('|');
  send({ type: 'insertImage', url: 'pasted:1' });
  type(' [Name]: Ann, a*b*c');
  expect(written()).toBe('![](pasted:1) [Name\\]: Ann, a\\*b\\*c');
});

test('“Select all” and a press on the list button turn a list into text', () => {
  open('- a|');
  // Reaches into the empty line that follows a list, which `withoutLastLine` must leave out before
  // the list is toggled.
  editor.commands.setTextSelection({ from: 0, to: editor.state.doc.content.size });
  send({ type: 'command', name: 'bulletList' });
  expect(written()).toBe('a');
});

test('an undo separates two numbered lists again that were joined', () => {
  const lists = '1. a\n2. b\n\nnote\n\n1. c\n2. d';
  open(lists.replace('b', 'b|'));
  const from = editor.state.selection.to;
  editor.state.doc.descendants(({ text }, at) => {
    // Selects from behind "b" to the start of "c", so the deletion removes the note and joins both
    // items. "d" then becomes number 3, and the undo has to bring back the 2.
    if (text === 'c') editor.commands.setTextSelection({ from, to: at });
  });
  editor.commands.deleteSelection();
  expect(written()).toBe('1. a\n2. bc\n3. d');
  editor.commands.undo();
  expect(written()).toBe(lists);
});

test('Tab stays in the editor, unless the user has just come by Tab or has pressed Escape', () => {
  const release = (key: string) => editor.view.dom.dispatchEvent(new KeyboardEvent('keyup', { key }));
  open('a|');
  // A keyup without a keydown means that Tab was pressed elsewhere and moved the focus here.
  release('Tab');
  expect(press('Tab')).toBe(false);
  // An input method has taken the key.
  press('Process');
  release('Tab');
  // The order matters: the first Tab is handled, Escape isn't, and it also releases the Tab after
  // it.
  expect(['Tab', 'Escape', 'Tab'].map(press)).toEqual([true, false, false]);
});

test('Tab doesn’t turn selected text after a code block into code', () => {
  open('```\na|\n```\n\nb');
  editor.commands.setTextSelection({ from: 1, to: editor.state.doc.content.size });
  const { doc } = editor.state;
  press('Tab');
  // Compares identity: documents are immutable, so the same object means that no step has changed
  // it.
  expect(editor.state.doc).toBe(doc);
});

test('typed delimiters format words', () => {
  open('|');
  type('so *slanted* and __bold__');
  expect(editor.getHTML()).toContain('so <em>slanted</em> and <strong>bold</strong></p>');
});

test('a list has a single direction for its numbers and texts', () => {
  // Arabic and Latin items would put their numbers on opposite sides if each had its own
  // direction. Only top-level blocks get a `dir`.
  open('1. اختر\n2. Python\n\nText|');
  const directed = [...editor.view.dom.querySelectorAll('[dir]')];
  expect(directed.map(({ tagName }) => tagName)).toEqual(['OL', 'P']);
});

/**
 * The level follows directly, as in "level2". The line break checks that white space within the
 * style is accepted.
 */
const LIST = 'mso-list:\nl0 level';
const SIGN = '<span style="mso-list:Ignore">';

// Each row has the document, the plain text, the result, the HTML and the language mode of a code
// editor. Where the HTML has structure, it is what gets read, and the plain text only names the
// case. HTML with just colours or `div` tags is ignored in favour of the plain text.
test.each<[string, string, string, string?, string?]>([
  ['|deep', 'blue ', 'blue deep'],
  ['**bo|ld**', 'o', '**boold**'],
  ['|', 'C:\\_work', 'C:\\\\\\_work'],
  ['a |b', 'is **so** ', 'a is **so** b'],
  ['|', 'https://new.org', '<https://new.org>'],
  ['by |noon', '24. Dezember', 'by 24. Dezembernoon'],
  ['for |noon', '- **so**', 'for - **so**noon'],
  ['Steps:|So', '1. **a**\n2. b', 'Steps:\n\n1. **a**\n2. b\n\nSo'],
  ['Buy:|', 'Milk\nBread', 'Buy:\n\n- Milk\n- Bread', '<ul><li>Milk</li><li>Bread</li></ul>'],
  ['- |Tea\n- Rum', '- Milk\n- Bread', '- Milk\n- Bread\n- Tea\n- Rum'],
  ['- Eggs|', '- Milk\n- Bread', '- Eggs\n- Milk\n- Bread'],
  ['- Eggs|\n- Tea', 'Milk\nBread', '- Eggs\n- Milk\n- Bread\n- Tea', '<ul><li>Milk</li><li>Bread</li></ul>'],
  ['|', '[a.org](https://b.org/c), README.md', '[a.org](https://b.org/c), README.md'],
  ['|', '[https://a.org/l…](https://a.org/long)', '[https://a.org/l…](https://a.org/long)'],
  ['|', '- a\n- b', '- a\n- b'],
  ['a |b', 'x_1 ', 'a x_1 b', '<span style="color: red">x_1 </span>'],
  ['a |b', '__x__ ', 'a \\_\\_x\\_\\_ b', '<span style="color: red">__x__ </span>', 'python'],
  ['a |b', 'a*b*c ', 'a a\\*b\\*c b', '<span style="color: red">a*b*c </span>'],
  ['a |b', '2*3*4 ', 'a 2*3*4 b', '<span style="color: red">2*3*4 </span>', 'markdown'],
  ['|', 'if _a_:\n  b', '```python\nif _a_:\n  b\n```', '<div>if _a_:</div><div>  b</div>', 'python'],
  ['|', 'of a reply', '- [ ] Milk\n- [x] Tea', '<ul><li>☐ Milk</li><li>☑ <b></b>Tea</li></ul>'],
  [
    '|',
    'checkboxes',
    '- [x] Milk\n  - Oat',
    '<ul><li><input type="checkbox" checked=""> Milk<ul><li>Oat</li></ul></li></ul>',
  ],
  [
    '|',
    'pictures of boxes',
    '- [ ] Milk',
    '<ul><li role="checkbox" aria-checked="false"><img src="data:,"><p>Milk</p></li></ul>',
  ],
  [
    '|',
    'merged cells',
    '| Q1 |  | \\*Sum\\* |\n| --- | --- | --- |\n| 1 | 2 |  |',
    '<table><tr><td colspan="2">Q1</td><td rowspan="2">*Sum*</td></tr><tr><td>1</td><td>2</td></tr></table>',
  ],
  [
    '|',
    'a list in a cell',
    '| Ana | sails<br>oars |\n| --- | --- |\n|  | map |',
    '<table><tr><td rowspan="2">Ana</td><td><ul><li>sails</li><li><p>oars</p></li></ul></td></tr><tr><td><h1>map</h1></td></tr></table>',
  ],
  [
    '|',
    'merged cells of another editor',
    '| Q1 |  |\n| --- | --- |\n| 1 | 2 |',
    '<table data-pm-slice="1 1 []"><tr><td colspan="2">Q1</td></tr><tr><td>1</td><td>2</td></tr></table>',
  ],
  ['1. a|\n2. b', 'items', '1. a\n2. c\n3. d\n4. b', '<ol><li value="3">c</li><li value="4">d</li></ol>'],
  ['|', 'days', '24. a\n31. b', '<ol><li value="24">a</li><li value="31">b</li></ol>'],
  [
    '|',
    'a title across all columns',
    '| Q1 |  |  |\n| --- | --- | --- |\n| 1 |  | 2 |',
    '<table><tr><td colspan="100%">Q1</td></tr><tr><td colspan="2">1</td><td>2</td></tr></table>',
  ],
  ['|', 'an interval', '![0, 1)](https://a.org/i.png)', '<img alt="[0, 1)" src="https://a.org/i.png">'],
  ['a |b', 'one cell', 'a 5b', '<table><tr><td>5</td></tr></table>'],
  [
    '|',
    'a mail',
    '# Hi\n\n| 1 | 2 |\n| --- | --- |',
    '<table><tr><td><h1>Hi</h1></td></tr><tr><td><table><tr><td>1</td><td>2</td></tr></table></td></tr></table>',
  ],
  [
    '|',
    'a column of a mail',
    '# Hi\n\nyou',
    '<table><tr><td><h1>Hi</h1></td></tr><tr><td>you</td></tr></table>',
  ],
  [
    '|',
    'the names of clauses',
    'Article I. a\n\n3.1 b\n\n(c) d',
    ['Article I. </span>a', '3.1 </span>b', '(c) </span>d']
      .map((clause) => `<p style="${LIST}1">${SIGN}${clause}</p>`)
      .join(''),
  ],
  [
    '|',
    'a list and a picture of a word processor',
    '- a\n\n  3. b\n     1. d\n- c',
    `<p style="${LIST}1">${SIGN}·</span>a</p><p style="${LIST}2">${SIGN}3.</span>b</p><p style="${LIST}3">${SIGN}a.</span>d</p><p style="${LIST}1">${SIGN}·</span>c<img src="file:///c.png"></p>`,
  ],
])('in %j, pasted %j gives %j', (before, text, after, html = '', mode = '') => {
  open(before);
  // `CODE` looks for `"mode":"` without spaces, as `JSON.stringify` writes it. "python" counts as
  // code, "markdown" doesn't, and without a mode the entry is empty.
  paste({ 'text/plain': text, 'text/html': html, 'vscode-editor-data': mode && JSON.stringify({ mode }) });
  expect(written()).toBe(after);
});

// Only a single web address becomes a link. Two lines are joined by a space, which `WEB_ADDRESS`
// rejects, so they replace the words. A selected address is replaced too.
test.each([
  ['words', 'https://new.org', '[words](https://new.org)'],
  ['words', 'www.new.org', '[words](http://www.new.org)'],
  ['words', 'https://a.org\nhttps://b.org', '<https://a.org>\n<https://b.org>'],
  ['<https://old.org>', 'https://new.org', '<https://new.org>'],
  ['old@a.org', 'new@a.org', 'new@a.org'],
])('when %j is selected, pasted %j gives %j', (selected, text, after) => {
  open(`|${selected}`);
  editor.commands.selectAll();
  paste({ 'text/plain': text });
  expect(written()).toBe(after);
});

// Several blocks are copied as markdown. A single one is copied as its bare text, so the second
// row loses its asterisks and the third the two spaces of its line break.
test.each([
  ['3. Row\n4. **Sail**\n\n| Who | Boat |\n| --- | --- |\n| Ana | Skiff |'],
  ['a * **b**', 'a * b'],
  ['Yours,  \nAnna', 'Yours,\nAnna'],
])('%j is copied as plain text in the form in which it was written', (markdown, copied = markdown) => {
  open(`|${markdown}`);
  editor.commands.selectAll();
  const { state, view } = editor;
  expect(view.someProp('clipboardTextSerializer')?.(state.selection.content(), view)).toBe(copied);
});

test('a formula stays a formula when it is cut and pasted', () => {
  open('|$$\nx^2\n$$');
  editor.commands.selectAll();
  const { view, state } = editor;
  const { dom } = view.serializeForClipboard(state.selection.content());
  editor.commands.deleteSelection();
  view.pasteHTML(dom.innerHTML);
  expect(written()).toBe('$$\nx^2\n$$');
});
