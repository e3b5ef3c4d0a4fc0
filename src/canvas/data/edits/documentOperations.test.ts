/*
 * Checks the path of a document operation from the outside in: how Markdown is split into blocks
 * with ids and anchors, how operations find these blocks and change the text, and how a whole
 * reply is applied. Most cases share one short document, and its two targets are fixed strings, so
 * a change in how ids or anchors are computed fails here too.
 */
import { applyCanvasUpdate } from './applyCanvasUpdate';
import { applyDocumentOperations } from './documentOperations';
import { parseMarkdownDocument } from './markdownBlocks';

const INTRO = '# Intro\n\nHello world.\n';
/**
 * The first is an id and the second an anchor, so the cases below cover both kinds of target.
 */
const [HEADING, PARAGRAPH] = ['block_sweaaw', 'intro-paragraph-ai0q0n'];

// A block includes its own line break but not the blank line after it: the heading covers 0 to 8,
// and the paragraph starts at 9.
test('blocks have the same ids and anchors as on the service', () => {
  expect(parseMarkdownDocument(INTRO).blocks).toMatchObject([
    { id: HEADING, anchor: 'intro-heading-ehvkzd', startOffset: 0, endOffset: 8 },
    { id: 'block_1qsr3l5', anchor: PARAGRAPH, startOffset: 9, endOffset: 22 },
  ]);
});

// Three backticks don't close a fence of four, "---" below a text is a rule and no heading, blank
// lines don't end a list, and a table needs no blank line before it.
test.each([
  ['````\n```\n# no\n````\ntext', ['code', 'paragraph']],
  ['text\n---\n- - -', ['paragraph', 'horizontal_rule', 'list']],
  ['- a\n\n- b\n\n  more\n\ntext', ['list', 'paragraph']],
  ['text\na | b\n--- | :---:\n1 | 2\n> quote', ['paragraph', 'table', 'blockquote']],
])('%j has the blocks %j', (markdown, types) => {
  expect(parseMarkdownDocument(markdown).blocks.map(({ type }) => type)).toEqual(types);
});

test('a heading ends the sections of deeper headings', () => {
  const { blocks } = parseMarkdownDocument('# A\n### B #\n## ?!');
  expect(blocks.map(({ headingPath }) => headingPath)).toEqual([['A'], ['A', 'B'], ['A', '?!']]);
  // "?!" has no letters or digits to build an anchor from, so "section" takes their place.
  expect(blocks[2]?.anchor).toMatch(/^section-heading-/);
});

/**
 * A list of two leaves `content` undefined, as in a deletion.
 */
const operations = (...list: string[][]) =>
  list.map(([type, target, content]) => ({ type, target, content }));

// Anchors are found despite different case or a missing or wrong suffix. Later blocks move along
// with each change: inserting "Lead." adds 7 characters, so the paragraph's start goes from 9 to
// 16 before "More." is appended. The final line break is missing from the results because spacing
// is normalized after a change.
test.each([
  [
    [
      ['replace_block', PARAGRAPH, 'Hi.'],
      ['insert_before_block', 'INTRO-heading', 'Preface.'],
    ],
    'Preface.\n\n# Intro\n\nHi.',
  ],
  [
    [
      ['insert_after_block', HEADING, 'Lead.'],
      ['append_to_block', 'intro-paragraph-wrong', 'More.'],
    ],
    '# Intro\n\nLead.\n\nHello world.\nMore.',
  ],
  [
    [
      ['replace_block', HEADING, '# A longer title'],
      ['append_to_block', HEADING, 'Sub'],
    ],
    '# A longer title\nSub\n\nHello world.',
  ],
  [
    [
      ['delete_block', HEADING],
      ['delete_block', PARAGRAPH],
    ],
    '',
  ],
])('%j gives %j', (list, markdown) => {
  expect(applyDocumentOperations(INTRO, operations(...list))).toMatchObject({ markdown, appliedCount: 2 });
});

test('texts after the same block keep their order, and are inserted only once', () => {
  const list = operations(
    ['insert_after_block', HEADING, 'One.'],
    ['replace_block', HEADING, '# A longer title'],
    ['insert_after_block', HEADING, 'Two.'],
    ['insert_after_block', HEADING, 'Two.'],
  );
  const markdown = '# A longer title\n\nOne.\n\nTwo.\n\nHello world.';
  // The second "Two." finds itself at the end of what was already added, so it isn't counted as
  // applied.
  expect(applyDocumentOperations(INTRO, list)).toMatchObject({ markdown, appliedCount: 3 });

  // Skips the replacement. "One." is recognized right after the heading and then counts as added,
  // which lets "Two." be recognized behind it.
  const [one, , two] = list;
  const again = applyDocumentOperations('# Intro\n\nOne.\n\nTwo.', [one, two]);
  expect(again).toMatchObject({ appliedCount: 0, alreadyAppliedCount: 2 });
});

// "constructor" exists on every plain object, but must not pass as an operation. Null has no
// target and is reported as an empty one.
test('an invalid operation fails alone, and one that was applied before changes nothing', () => {
  const list = operations(
    ['delete_block', 'intro'],
    ['replace_block', HEADING],
    ['constructor', HEADING, 'x'],
    ['append_to_block', PARAGRAPH, 'Hello world.'],
  );
  expect(applyDocumentOperations(INTRO, [...list, null])).toEqual({
    markdown: INTRO,
    appliedCount: 0,
    alreadyAppliedCount: 1,
    failedTargets: ['intro', HEADING, HEADING, ''],
  });
});

// The JSON has trailing commas, raw line breaks in its string and no closing tag. In the last case
// "Hi." alone would be valid, but must not be applied either.
test('invalid JSON is repaired, but one block that was escaped twice rejects the whole update', () => {
  const block = (content: string) =>
    `[CANVAS_DOC_UPDATE]{"operations": [{"type": "replace_block", "target": "${PARAGRAPH}", "content": "${content}"},],}`;
  expect(applyCanvasUpdate(INTRO, block('```js\na\n```')).newCode).toBe('# Intro\n\n```js\na\n```');
  expect(applyCanvasUpdate(INTRO, block('Hi.') + block(String.raw`a\\nb\\nc\\nd`))).toMatchObject({
    newCode: INTRO,
    failedDetails: [{ code: 'DOC_OP_MISSED' }],
  });
});
