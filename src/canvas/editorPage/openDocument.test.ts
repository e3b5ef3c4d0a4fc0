import { getSchema } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Transform } from '@tiptap/pm/transform';
import fc from 'fast-check';
import { extensions } from './extensions';
import { openDocument } from './openDocument';
import { placeIn } from './placeIn';

const schema = getSchema(extensions);

/** The markdown after the user has typed before the word "here". */
function typeInto(markdown: string, typed: string) {
  const { doc, toMarkdown } = openDocument(markdown, schema);
  const edit = new Transform(doc);
  doc.descendants(({ text, marks }, position) => {
    if (text?.includes('here')) edit.insert(position + text.indexOf('here'), schema.text(typed, marks));
  });
  return toMarkdown(edit.doc);
}

const BLOCKS = [
  'R&D, note [1], a_b_c and 2 * 3 here, for $5 or $10[^1]',
  '## **Bold *and slanted* here** ~~gone~~',
  'A [`coded` link here](https://a.example/a_(b) "Title") and <https://b.example>'.replace(
    'https://a.example/a_(b)',
    '<https://a.example/a_(b)>',
  ),
  'One line here\nthe next  \nand a forced one',
  '| a | b |\n| :--- | ---: |\n| here \\| there | x<br>y |',
  '| a |\n| --- |\n| here | beyond |',
  '> | a | b |\n> | --- | --- |\n> | here | x | beyond',
  '- [x] done\n- [ ] here\n  - nested',
  '3. third\n4. here\n\n   ```js\n   code\n   ```',
  '* starred\n* here\n\n- [ ] a list of its own',
  '1) here',
  '> here\n>\n> - in a quote',
  '![A picture](data:image/png;base64,AAAA) here',
  'Formulas $a_1 * b_2 < c$ and \\(x_i\\) here',
  '$$\n\\frac{a_1}{b} \\\\ here\n$$',
  '````mermaid\nhere --> ```\n````',
  '<div align="center">\n  <b>here</b>\n</div>',
  'Press <kbd>here</kbd><!-- quietly -->',
  '[note]: https://here.example',
  '---\ntitle: here\n---',
];

test.each(BLOCKS)('an edit in %j changes nothing else of it', (block) => {
  expect(typeInto(`${block}\n`, 'X')).toBe(`${block.replace('here', 'Xhere')}\n`);
});

test('the blocks around an edit stay as they were written, however oddly', () => {
  const around = (middle: string) =>
    `\nTitle\n=====\n* a\r\n* __b__\n\n${middle}\n\n+ c\n\n\n\n|x|\n|-|\n\n\n`;
  expect(typeInto(around('here'), 'X')).toBe(around('Xhere'));
});

test.each([
  ['*not slanted* ', '\\*not slanted\\* here'],
  ['# ', '\\# here'],
  ['1. ', '1\\. here'],
  ['<b>', '\\<b>here'],
])('typed %j stays text', (typed, markdown) => expect(typeInto('here', typed)).toBe(markdown));

test.each([
  ['one\n\ntwo|', 'one\n\ntwo|\n\nthree'],
  ['one\n\ntwo|', 'zero\n\none\n\ntwo|'],
  ['one two| three', 'one| three'],
  ['one|', 'zero\n\none|\n\nthree'],
  ['one|', '|'],
])('when the text changes from outside, the cursor in %j is in %j', (before, after) => {
  const read = (text: string) => {
    const { doc } = openDocument(text.replace('|', ''), schema);
    const at = openDocument(text, schema).doc;
    let place = 0;
    at.descendants((node, position) => {
      if (node.text?.includes('|')) place = position + node.text.indexOf('|');
    });
    return { doc, place };
  };
  const [old, next] = [read(before), read(after)];
  expect(placeIn(next.doc, old.doc, old.place)).toBe(next.place);
});

test('lists that follow each other are still so many when they are opened again', () => {
  const item = (type: string) => ({
    type,
    content: [{ type: 'paragraph', content: [{ type: 'text', text: 'x' }] }],
  });
  const list = fc.constantFrom(
    { type: 'bulletList', content: [item('listItem')] },
    { type: 'taskList', content: [item('taskItem')] },
    { type: 'orderedList', content: [item('listItem')] },
    { type: 'paragraph' },
  );
  const kinds = (parent: Node) =>
    parent.children.flatMap(({ type, content }) => (content.size > 0 ? type.name : []));
  fc.assert(
    fc.property(fc.array(list, { minLength: 1 }), fc.boolean(), (content, isQuoted) => {
      const made = schema.nodeFromJSON({ type: isQuoted ? 'blockquote' : 'doc', content });
      const doc = isQuoted ? schema.node('doc', null, made) : made;
      const again = openDocument(openDocument('', schema).toMarkdown(doc), schema).doc;
      if (kinds(made).length > 0) expect(kinds(isQuoted ? again.child(0) : again)).toEqual(kinds(made));
    }),
  );
});

test('opening any document changes nothing', () => {
  const piece = fc.constantFrom(
    ...BLOCKS,
    '\n',
    '\n\n',
    '\r\n',
    ' ',
    '    ',
    '- ',
    '> ',
    '|',
    '```',
    '$$',
    '[',
    '\\',
    '---',
  );
  fc.assert(
    fc.property(fc.array(piece), (pieces) => {
      const { doc, toMarkdown } = openDocument(pieces.join(''), schema);
      doc.check();
      expect(toMarkdown(doc)).toBe(pieces.join(''));
    }),
    { numRuns: 2000 },
  );
});
