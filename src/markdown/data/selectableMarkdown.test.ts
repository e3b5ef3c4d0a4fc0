/*
 * Checks both uses of parsed markdown: turning it into flat blocks of styled spans, and deciding
 * whether a reply can open as one selectable text. The expected `true` holds only where
 * `selectsAnyText` is false.
 */
import { canSelectInline, parseSelectableMarkdown } from './selectableMarkdown';

test('a text becomes a list of blocks for the selectable view', () => {
  const text = `# A *big* day

First **bold**, then \`code\`.
Next line.

- one

  3. two

> quoted

    code();`;
  // Neighbouring spans with equal marks aren't merged, so the line break stays a span of its own.
  // The nested list follows its parent item as a separate block, one level deeper.
  expect(parseSelectableMarkdown(text)).toEqual([
    { kind: 'heading', level: 1, spans: [{ text: 'A ' }, { text: 'big', italic: true }, { text: ' day' }] },
    {
      kind: 'paragraph',
      spans: [
        { text: 'First ' },
        { text: 'bold', bold: true },
        { text: ', then ' },
        { text: 'code', code: true },
        { text: '.' },
        { text: '\n' },
        { text: 'Next line.' },
      ],
    },
    { kind: 'bullet', depth: 0, spans: [{ text: 'one' }] },
    { kind: 'ordered', depth: 1, marker: '3', spans: [{ text: 'two' }] },
    { kind: 'quote', spans: [{ text: 'quoted' }] },
    { kind: 'code', text: 'code();' },
  ]);
});

// Some rows fail on the raw text, before parsing. Others, such as "---" and the task item, fail
// only on their parsed nodes.
test.each([
  ['Plain, **bold** and *slanted*.\n\n## A heading\n\n- short\n- items', true],
  ['A [link](https://a.test)', false],
  ['https://a.test', false],
  ['A [link][a]\n\n[a]: /a', false],
  ['As they say [1]', false],
  ['So %%MATH_a1%%', false],
  ['| a |\n|---|', false],
  ['```\ncode\n```', false],
  ['---', false],
  ['- [ ] to do', false],
  // Markdown reads the day as the number of another list.
  ['- 3. Oktober\n- 25. Dezember', false],
  // The second line of the item would begin below its bullet.
  [`- ${'a long item '.repeat(4)}`, false],
])('%j can be shown as one selectable text: %s', (text, expected) =>
  expect(canSelectInline(text)).toBe(expected),
);

test('a nested list without a start number begins at 1', () => {
  expect(parseSelectableMarkdown('- Fruit\n  1. Apple')[1]).toMatchObject({ kind: 'ordered', marker: '1' });
});
