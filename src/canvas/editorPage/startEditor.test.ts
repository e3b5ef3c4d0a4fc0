/** @jest-environment jsdom */
import type { Editor } from '@tiptap/core';

let editor: Editor;
const posted: { type: string; value?: string; message?: string }[] = [];

beforeAll(() => {
  // What jsdom lacks of a page.
  Range.prototype.getClientRects = () => [] as unknown as DOMRectList;
  Object.assign(window, {
    ClipboardEvent: Event,
    ReactNativeWebView: { postMessage: (json: string) => posted.push(JSON.parse(json)) },
  });
  require('./startEditor');
});

const tell = (message: object) =>
  (window as unknown as { __canvasEditorBridge: (json: string) => void }).__canvasEditorBridge(
    JSON.stringify(message),
  );

/** An editor with the cursor at "|". */
function open(markdown: string) {
  document.body.replaceChildren();
  const [before = ''] = markdown.split('|');
  tell({ type: 'init', value: markdown.replace('|', ''), editable: true, theme: {}, locale: 'en', copy: {} });
  editor = (document.querySelector('.tiptap') as unknown as { editor: Editor }).editor;
  editor.commands.setTextSelection(before.replace(/\*/g, '').length + 1);
}

function type(text: string) {
  for (const key of text) {
    const { view, state } = editor;
    const { from, to } = state.selection;
    const insert = () => state.tr.insertText(key, from, to);
    if (!view.someProp('handleTextInput', (handle) => handle(view, from, to, key, insert)))
      view.dispatch(insert());
  }
}

const written = () => posted.findLast((message) => message.type === 'change')?.value;

test.each([
  ['2 * 3 * 4 ', '2 * 3 * 4'],
  ['so *slanted* and **bold**', 'so *slanted* and **bold**'],
  ['on [date] at <place>', 'on [date\\] at \\<place>'],
])('typed %j is written %j', (text, markdown) => {
  open('|');
  type(text);
  expect(written()).toBe(markdown);
});

test('typed signs mark words', () => {
  open('|');
  type('so *slanted* and __bold__');
  expect(editor.getHTML()).toContain('so <em>slanted</em> and <strong>bold</strong></p>');
});

test('a list has one direction for its numbers and all of its texts', () => {
  open('1. اختر\n2. Python\n\nText|');
  const directed = [...editor.view.dom.querySelectorAll('[dir]')];
  expect(directed.map(({ tagName }) => tagName)).toEqual(['OL', 'P']);
});

test.each<[string, string, string, string?]>([
  ['|deep', 'blue ', 'blue deep'],
  ['**bo|ld**', 'o', '**boold**'],
  ['|', 'C:\\_work', 'C:\\\\\\_work'],
  ['a |b', 'is **so** ', 'a is **so** b'],
  ['|', '- a\n- b', '- a\n- b'],
  ['a |b', 'x_1 ', 'a x_1 b', '<span style="color: red">x_1 </span>'],
])('in %j, pasted %j gives %j', (before, text, after, html = '') => {
  open(before);
  const clipboardData = {
    getData: (kind: string) => ({ 'text/plain': text, 'text/html': html })[kind] ?? '',
  };
  editor.view.dom.dispatchEvent(Object.assign(new Event('paste'), { clipboardData }));
  expect(written()).toBe(after);
});

test.each([
  ['3. Row\n4. **Sail**\n\n| Who | Boat |\n| --- | --- |\n| Ana | Skiff |'],
  ['a * **b**', 'a * b'],
])('%j is copied into a plain field as written', (markdown, copied = markdown) => {
  open(`|${markdown}`);
  editor.commands.selectAll();
  const { state, view } = editor;
  expect(view.someProp('clipboardTextSerializer')?.(state.selection.content(), view)).toBe(copied);
});
