/*
 * Checks the trip from markdown to an editor document and back: unedited source must return
 * unchanged, and an edit may alter only what it touches. Most fixed examples go through
 * `typeInto`, which opens a text, inserts something before the word "here" and writes the result.
 * The generated documents start at the other end: they are built as JSON, written by the
 * `toMarkdown` of an empty document, and opened again for comparison. Cursor mapping is tested
 * between two opened texts, in which "|" marks the cursor.
 */
import { getSchema } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { Transform } from '@tiptap/pm/transform';
import fc from 'fast-check';
import { extensions } from './extensions';
import { mapPosition } from './mapPosition';
import { openDocument } from './openDocument';

/**
 * Shared by the whole file, because ProseMirror can't put a node or mark of one schema into a
 * document of another.
 */
const schema = getSchema(extensions);

/** Returns the markdown after the user has typed something in front of the word "here". */
function typeInto(markdown: string, typed: string) {
  const { doc, toMarkdown } = openDocument(markdown, schema);
  const edit = new Transform(doc);
  // The positions belong to the unedited document, so an example should have "here" in just one
  // text node. A second insertion would land too early by the length of `typed`.
  doc.descendants(({ text, marks }, position) => {
    // The new text takes over the marks of the text it joins. Without them, an "X" typed into a
    // bold phrase would split the bold in two, and the markdown would gain asterisks.
    if (text?.includes('here')) edit.insert(position + text.indexOf('here'), schema.text(typed, marks));
  });
  return toMarkdown(edit.doc);
}

/**
 * Each entry contains "here", and its first occurrence must be the one that `typeInto` finds,
 * since the test below replaces only the first. The entries also serve as pieces for the random
 * sources at the end.
 */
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
  '$$\n\\frac{a_1}{b} \\\\ here\n\n= a_2\n$$',
  'Of $A = \\$10{,}000$, ( \\int x \\, dx ) and \\begin{pmatrix} 1 \\\\ 2 \\end{pmatrix} here',
  '\\begin{align}\n- a \\\\ here\n\\end{align}',
  '[\n\\frac{a}{b} \\\\ here\n]',
  '````mermaid\nhere --> ```\n````',
  '```\n1. one\n  - here\n```',
  '<div align="center">\n  <b>here</b>\n</div>',
  'Press <kbd>here</kbd><!-- quietly -->',
  'Date here: __/__/____, 2*3*4, \\\\server\\notes and **优点：**可控',
  '[note]: https://here.example',
  'Tides rise here[^1].\n\n[^1]: https://a.example',
  '---\ntitle: here\n---',
];

test.each(BLOCKS)('an edit in %j changes nothing else in it', (block) => {
  // The line break after the block belongs to no edit, so this also checks that the end of the
  // source is kept.
  expect(typeInto(`${block}\n`, 'X')).toBe(`${block.replace('here', 'Xhere')}\n`);
});

test('sums keep their asterisks', () => {
  const sums = 'Rent 12*800, food 12*300, x**2 + y**2';
  // If a pair of asterisks were read as formatting, they would be missing from the text content.
  expect(openDocument(sums, schema).doc.textContent).toBe(sums);
});

test('a checkbox with escaped brackets is a checkbox, and not an empty formula', () => {
  expect(typeInto('- \\[ \\] here', 'X')).toBe('- [ ] Xhere');
});

test('a nested item with too little indentation stays below its number', () => {
  // The text after "10. " begins at column four, so three spaces, which would do below "9. ", are
  // too few. The rewritten list has four.
  expect(typeInto('9. nine\n10. ten\n   - here\n11. eleven', 'X')).toBe(
    '9. nine\n10. ten\n    - Xhere\n11. eleven',
  );
});

// Without the blank line, markdown would take "**Cons**" for more of the list item, "Note" for a
// table row, and "two" above "---" for a heading. Only the gap beside the edited block changes:
// "---" and "two" in the last example are old neighbours and keep their single line break.
test.each([
  ['- a here\n**Cons**\n- b', '- a Xhere\n\n**Cons**\n- b'],
  ['| a |\n| --- |\n| here |\nNote', '| a |\n| --- |\n| Xhere |\n\nNote'],
  ['One here\ntwo\n---\nthree', 'One Xhere\ntwo\n\n---\nthree'],
  ['One here.\n---\ntwo', 'One Xhere.\n\n---\ntwo'],
])('what the reader sees apart stays apart after an edit in %j', (before, after) => {
  expect(typeInto(before, 'X')).toBe(after);
});

test('the blocks around an edit keep their source, however unusual it is', () => {
  // The middle has exactly one blank line on both sides, because that is what `toMarkdown` writes
  // around a changed block. The wider gaps lie between unchanged blocks or at the ends, where the
  // source is copied.
  const around = (middle: string) =>
    `\nTitle\n=====\n* a\r\n* __b__\n\n${middle}\n\n+ c\n\n\n\n|x|\n|-|\n\n\n`;
  expect(typeInto(around('here'), 'X')).toBe(around('Xhere'));
});

test('list items that begin with days keep them when other items are edited or deleted', () => {
  const days = ['1. Saints', '2. Souls', '24. Eve', '25. Feast', '31. Party', '6. Kings'];
  for (const gone of days) {
    const { doc, toMarkdown } = openDocument(days.join('\n'), schema);
    const edit = new Transform(doc);
    // `at` counts from the start of the list's content, which is position 1 in the document, hence
    // `at + 1`.
    doc.firstChild?.forEach((item, at) => {
      if (gone.endsWith(item.textContent)) edit.delete(at + 1, at + 1 + item.nodeSize);
    });
    // Position 3 is the start of the first item's text, after the openings of the list, the item
    // and its paragraph. The deletion comes first, so this is the first item that remains.
    edit.insert(3, schema.text('*Our* '));
    // Without "1. Saints", the first line becomes "2. \*Our\* Souls", and 24, 25, 31 and 6 must
    // stay although they don't count up.
    const [first = '', ...others] = days.filter((day) => day !== gone);
    expect(toMarkdown(edit.doc)).toBe([first.replace(' ', ' \\*Our\\* '), ...others].join('\n'));
  }
});

// Only what would otherwise act as markup gets a backslash: the "]" of "[Name]: " but not its "[",
// the "<" of a tag but not its ">", and nothing within "{{first_name}}".
test.each([
  ['*not slanted* ', '\\*not slanted\\* here'],
  ['# ', '\\# here'],
  ['1. ', '1\\. here'],
  ['<b>', '\\<b>here'],
  ['[Name]: ', '[Name\\]: here'],
  ['on [date] at <place> ', 'on [date\\] at \\<place> here'],
  ['_<b> {{first_name}} {{मेरा_नाम}} ', '\\_\\<b> {{first_name}} {{मेरा_नाम}} here'],
])('typed %j stays text', (typed, markdown) => expect(typeInto('here', typed)).toBe(markdown));

// In the third example the paragraph itself changes. The cursor is at 8, and the common ending "
// three" begins at 8 in the old text and at 4 in the new one, so the cursor moves to 8 + 4 - 8 =
// 4, right after "one".
test.each([
  ['one\n\ntwo|', 'one\n\ntwo|\n\nthree'],
  ['one\n\ntwo|', 'zero\n\none\n\ntwo|'],
  ['one two| three', 'one| three'],
  ['one|', 'zero\n\none|\n\nthree'],
  ['one|', '|'],
])('when the host changes the text, the cursor in %j moves to %j', (before, after) => {
  // Opens the text twice: without the "|" for the document, and with it to find the cursor. The
  // position fits both, because the text before the sign is the same.
  const read = (text: string) => {
    const { doc } = openDocument(text.replace('|', ''), schema);
    const at = openDocument(text, schema).doc;
    let cursor = 0;
    at.descendants((node, position) => {
      if (node.text?.includes('|')) cursor = position + node.text.indexOf('|');
    });
    return { doc, cursor };
  };
  const [old, next] = [read(before), read(after)];
  expect(mapPosition(next.doc, old.doc, old.cursor)).toBe(next.cursor);
});

test('lists that follow each other stay separate when the document is opened again', () => {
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
  // Empty paragraphs are left out, as they have no markdown and can't come back.
  const kinds = (parent: Node) =>
    parent.children.flatMap(({ type, content }) => (content.size > 0 ? type.name : []));
  fc.assert(
    fc.property(fc.array(list, { minLength: 1 }), fc.boolean(), (content, isQuoted) => {
      // Inside a quote, the lists aren't children of the document, so `toMarkdown` doesn't meet
      // them side by side and `writeBlock` has to separate them.
      const made = schema.nodeFromJSON({ type: isQuoted ? 'blockquote' : 'doc', content });
      const doc = isQuoted ? schema.node('doc', null, made) : made;
      const again = openDocument(openDocument('', schema).toMarkdown(doc), schema).doc;
      // With nothing but empty paragraphs there is nothing to compare, and perhaps no quote to
      // look into.
      if (kinds(made).length > 0) expect(kinds(isQuoted ? again.child(0) : again)).toEqual(kinds(made));
    }),
  );
});

type Json = { type: string; text?: string; marks?: object[]; attrs?: object; content?: Json[] };

const made = (type: string, ...content: Json[]): Json => ({ type, content });
const textLine = (text: string, ...marks: object[]) => made('paragraph', { type: 'text', text, marks });
/** A list with the item "water", which has an empty item below it. */
const withEmptyPoint = (type: string) =>
  made(type, made('listItem', textLine('water'), made(type, made('listItem', made('paragraph')))));
const LINK = { type: 'link', attrs: { href: 'https://a.example' } };
const BOLD = { type: 'bold' };

/** Generates documents with characters that have a meaning in markdown. */
const written = (() => {
  const word = fc.constantFrom(
    ...[
      'a',
      'b c',
      'R&D',
      '!',
      '[date]',
      '<place>',
      '*',
      ' * ',
      '_',
      '(x)',
      '`',
      '$5',
      '#',
      '- ',
      '1. ',
      '1',
    ],
    ...['.', ' ', '\\', '|', '~~', 'é', '।', '>', '+', '=', '&amp;', '](', '"', '\\(', 'https://a.example'],
  );
  const mark = fc.constantFrom(...['bold', 'italic', 'strike', 'code'].map((type) => ({ type })), {
    type: 'link',
    attrs: { href: 'https://a.example' },
  });
  // Joined without gaps, so that harmless pieces can form markup together: "1", "." and " " become
  // "1. ", and "[date]" with "(x)" looks like a link.
  const words = fc.array(word, { minLength: 1, maxLength: 3 }).map((some) => some.join(''));
  const marks = fc.uniqueArray(mark, { maxLength: 2, selector: ({ type }) => type });
  // The spaces keep the formatting from changing within a word, which has its own test.
  const text = fc.tuple(words, marks).map(([some, its]) => ({ type: 'text', text: ` ${some} `, marks: its }));
  const line = fc.array(text, { maxLength: 3 });
  // A line break is added only if there is text on both sides, since markdown has no line break at
  // the end of a paragraph. If either line is empty, `next` is dropped.
  const paragraph = fc
    .tuple(line, line)
    .map(([first, next]) =>
      made(
        'paragraph',
        ...first,
        ...(first.length * next.length > 0 ? [{ type: 'hardBreak' }, ...next] : []),
      ),
    );
  const heading = line.map((content) => ({ ...made('heading', ...content), attrs: { level: 2 } }));
  // Four cells make two rows of two. The first two are header cells, because a markdown table
  // begins with a header row.
  const table = fc.array(paragraph, { minLength: 4, maxLength: 4 }).map((texts) => {
    const cells = texts.map((text, index) => made(index < 2 ? 'tableHeader' : 'tableCell', text));
    return made('table', made('tableRow', ...cells.slice(0, 2)), made('tableRow', ...cells.slice(2)));
  });
  // `depth` falls by one per level and stops at 0, so `list(2)` nests at most three lists. The
  // type is drawn first, because a task list needs task items.
  const list = (depth: number): fc.Arbitrary<Json> =>
    fc.constantFrom('bulletList', 'orderedList', 'taskList').chain((type) => {
      const inner = depth > 0 ? fc.array(list(depth - 1), { maxLength: 1 }) : fc.constant([]);
      const item = fc
        .tuple(paragraph, inner)
        .map(([first, lists]) => made(type === 'taskList' ? 'taskItem' : 'listItem', first, ...lists));
      return fc.array(item, { minLength: 1, maxLength: 3 }).map((items) => made(type, ...items));
    });
  const quote = fc.oneof(paragraph, heading, list(0)).map((block) => made('blockquote', block));
  return fc.array(fc.oneof(paragraph, heading, table, list(2), quote), { minLength: 1, maxLength: 3 });
})();

/** Describes a document by its letters and their formatting. */
function lettersOf(node: Node): unknown {
  if (!node.isTextblock) {
    const { start = '', checked = '' } = node.attrs;
    const inside = node.children.map(lettersOf).filter((inner) => inner !== 'paragraph: ');
    return [`${node.type.name}${start}${checked}`, ...inside];
  }
  const text = node.children.map((child) => {
    const names = child.marks.map(({ type }) => type.name).filter((name) => name !== 'verbatim');
    // Only letters and digits carry their formatting, so a bold "R&D" becomes "R^bold&D^bold".
    // Punctuation and spaces may lose theirs in writing, as "Oh!" does below. A line break counts
    // as a space.
    return (child.text ?? ' ').replace(/[\p{L}\p{N}]/gu, (letter) => [letter, ...names].join('^'));
  });
  return `${node.type.name}: ${text.join('').replace(/\s+/g, ' ').trim()}`;
}

test('any document stays the same when it is written as markdown and opened again', () => {
  fc.assert(
    fc.property(written, (content) => {
      const doc = schema.nodeFromJSON({ type: 'doc', content });
      const markdown = openDocument('', schema).toMarkdown(doc);
      // The markdown stands on both sides only to appear in the message when the test fails.
      expect([markdown, lettersOf(openDocument(markdown, schema).doc)]).toEqual([markdown, lettersOf(doc)]);
    }),
    {
      numRuns: 300,
      examples: [
        [[withEmptyPoint('bulletList')]],
        [[withEmptyPoint('orderedList')]],
        [[made('paragraph', { type: 'text', text: 'See!' }, { type: 'text', text: 'this', marks: [LINK] })]],
        [[made('paragraph', { type: 'text', text: 'की' }, { type: 'text', text: '“नदी”', marks: [BOLD] })]],
      ],
    },
  );
});

// In standard markdown, asterisks between a punctuation mark and a letter don't close, so
// "**Oh!**s" would show them. The bold therefore ends before the "!", but may include the Chinese
// colon.
test.each([
  ['Oh!', 's', '**Oh**!s'],
  ['重要：', '内容', '**重要：**内容'],
  ['नमस्ते।', 'यह', '**नमस्ते**।यह'],
  ['wa', 'ter', '**wa**ter'],
])('bold %j before %j', (bold, next, markdown) => {
  const line = [schema.text(bold, [schema.mark('bold')]), schema.text(next)];
  const doc = schema.node('doc', null, schema.node('paragraph', null, line));
  expect(openDocument('', schema).toMarkdown(doc)).toBe(markdown);
});

test('formatting that overlaps within a word never comes back as asterisks', () => {
  const choices = [[], ['bold'], ['italic'], ['bold', 'italic']];
  // Tries all 4 × 4 × 4 = 64 combinations. Only the text is compared, so formatting may shift, but
  // no asterisk may be left over.
  for (const first of choices)
    for (const second of choices)
      for (const third of choices) {
        const content = [first, second, third].map((marks, index) => ({
          type: 'text',
          text: ['a', '!b', 'c!'][index],
          marks: marks.map((type) => ({ type })),
        }));
        const doc = schema.nodeFromJSON({ type: 'doc', content: [made('paragraph', ...content)] });
        const markdown = openDocument('', schema).toMarkdown(doc);
        expect([markdown, openDocument(markdown, schema).doc.textContent]).toEqual([markdown, 'a!bc!']);
      }
});

test('opening a document without editing it changes nothing', () => {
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
      // Throws if a node's content breaks the schema, which the comparison below wouldn't notice
      // because unchanged blocks are copied from the source.
      doc.check();
      // Fails if the ranges of two blocks overlap, as the shared characters would then be written
      // twice.
      expect(toMarkdown(doc)).toBe(pieces.join(''));
    }),
    { numRuns: 2000 },
  );
});
