/*
 * Checks `applyCanvasUpdate` from the outside: each test writes a reply with edit tags, applies it
 * to a short document and compares the result. The helpers `patch`, `pair`, `update`, `rewrite`
 * and `fenced` build the replies. Tables of cases cover edits that must succeed and edits that
 * must leave the document as it was. Two property tests then try random patches and random
 * indentation, where the expected text is built independently of the code under test.
 */
import { createPatch } from 'diff';
import fc from 'fast-check';
import { applyCanvasUpdate } from './applyCanvasUpdate';
import { firstChangedLine } from './canvasUpdate';
import { extractSummary, hasCanvasUpdate } from './editMarkers';

/** In these tests, a slash stands for a line break. */
const text = (lines: string) => lines.replaceAll('/', '\n');
/**
 * Puts each tag on a line of its own, so the patch always starts and ends at a line break.
 */
const patch = (lines: string) => `[CANVAS_PATCH]\n${text(lines)}\n[/CANVAS_PATCH]`;
/**
 * The texts touch their tags, so a case decides with a leading slash what is known about the first
 * line's indentation. "/  c" gives an indentation of two spaces, "  c" gives the same but right at
 * the tag, and "c" gives none. The code treats these three differently.
 */
const pair = (search: string, replace: string) =>
  `[SEARCH]${text(search)}[/SEARCH]\n[REPLACE]${text(replace)}[/REPLACE]`;
const update = (...pairs: string[]) => `[CANVAS_UPDATE]${pairs.join('\n')}[/CANVAS_UPDATE]`;
/**
 * Unlike `patch` and `pair`, this doesn't turn slashes into line breaks. A case that needs several
 * lines has to pass them through `text` or `fenced` itself.
 */
const rewrite = (body: string) => `[CANVAS_REWRITE]${body}[/CANVAS_REWRITE]`;
/**
 * The line breaks around the fence let it directly follow or precede other parts of a reply and
 * still begin on its own line.
 */
const fenced = (code: string) => `\n\`\`\`js\n${code}\n\`\`\`\n`;

test.each([
  ['a hunk whose numbers are off', 'a/b/c/d', patch('@@ -1,2 +1,2 @@/ c/-d/+D'), 'a/b/c/D'],
  [
    'a later block, moved by an earlier one',
    'x/a/x',
    patch('@@ -1 +1,2 @@/ x/+new') + patch('@@ -3 +4 @@/-x/+y'),
    'x/new/a/y',
  ],
  ['an insertion at the top', 'a', patch('@@ -0,0 +1,2 @@/+x/+y'), 'x/y/a'],
  ['an insertion after a line', 'a/b/c', patch('@@ -2,0 +3 @@/+x'), 'a/b/x/c'],
  [
    'a deletion whose remaining lines also occur among the old ones',
    'a/b/c/d',
    patch('@@ -1,3 +1,2 @@/ b/ c/-d'),
    'a/b/c',
  ],
  [
    'other spacing at the expected place, although another place fits, too',
    'a  b/x/a   b',
    patch('@@ -1 +1 @@/-a b/+c'),
    'c/x/a   b',
  ],
  [
    'other indentation',
    '    if a:/      b',
    patch('@@ -1,2 +1,2 @@/   if a:/-    b/+    c'),
    '    if a:/      c',
  ],
  [
    'a hunk under a named line',
    'x/def a():/x',
    patch('*** Begin Patch/*** Update File: f/@@ def a():/-x/+y/*** End Patch'),
    'x/def a():/y',
  ],
  [
    'a hunk without “@@” under its file’s name',
    'x/a/b',
    patch('*** Begin Patch/*** Update File: f/ a/-b/+B/*** End Patch'),
    'x/a/B',
  ],
  [
    'pairs in the format of a merge conflict',
    'a/  b/c',
    update(text('/<<<<<<< SEARCH/  b/=======/  B/>>>>>>> REPLACE/<<<<<<< SEARCH/c/=======/>>>>>>> REPLACE/')),
    'a/  B/',
  ],
  ['a deleted table row', '|a|/|-|/|b|/|c|', update(pair('|b|', '')), '|a|/|-|/|c|'],
  ['a deleted row with other spacing', '|a|/|-|/|  b |/|c|', update(pair('| b |', '')), '|a|/|-|/|c|'],
  [
    'an item for a named list',
    '<p>/<ul>/  <li>a',
    patch('*** Update File: f/@@ <ul>/+  <li>b'),
    '<p>/<ul>/  <li>b/  <li>a',
  ],
  ['an item before the end of its list', '[/  a/]/x', patch('@@ ]/+  b'), '[/  a/  b/]/x'],
  [
    'a function before a named one',
    '/def a():/  x',
    patch('@@ def a():/+def b():/+  y'),
    '/def b():/  y/def a():/  x',
  ],
  ['a first hunk without “@@”', 'a/b/c', patch('*** Update File: f/ a/-b/+B/@@/-c/+C'), 'a/B/C'],
  ['new lines for an empty document', '', patch('*** Update File: f/@@/+x'), 'x/'],
  ['bare lines, the context without its space', 'a/b', patch('a/-b/+B'), 'a/B'],
  [
    'only the first file',
    'a/b',
    patch('diff --git 1/@@ -1 +1 @@/-a/+A/diff --git 2/@@ -2 +2 @@/-b/+B'),
    'A/b',
  ],
  ['an empty line of context without its space', 'a//b/c', patch('@@ -1,4 +1,4 @@/ a// b/-c/+C//'), 'a//b/C'],
  ['an added empty line without its plus', 'a/b', patch('@@ -1,2 +1,4 @@/ a/+x//+y/ b'), 'a/x//y/b'],
  [
    'an added empty line that would fit as context elsewhere',
    'def a/1//def b/2',
    patch('@@ -0,0 +1,3 @@/+import os//+import sys'),
    'import os//import sys/def a/1//def b/2',
  ],
  [
    'empty lines of context and added ones, all without their marks',
    'a//b/c',
    patch('*** Update File: f/@@/ a//-b/+B//+x/ c'),
    'a//B//x/c',
  ],
  [
    'bare lines in a fence, from an indented one on',
    'x/    if a:/        b',
    patch('```/     if a:/-        b/+        c/```'),
    'x/    if a:/        c',
  ],
  ['a patch in a fence', 'a', patch('Here:/```diff/@@ -1 +1 @@/-a/+$&/```'), '$&'],
  [
    'a patch with the document’s fences as context',
    '```js/a/```',
    patch('@@ -1,3 +1,3 @@/ ```js/-a/+b/ ```'),
    '```js/b/```',
  ],
  ['pairs, one after the other', 'a b', update(pair('a', '$& c'), pair('c b', 'd')), '$& d'],
  [
    'a pair at another depth',
    'def f():/    a  = 1',
    update(pair('/  a = 1/', '/  a = 2/  b = 3/')),
    'def f():/    a = 2/    b = 3',
  ],
  [
    'an exact pair at another depth',
    'def f():/    a = 1',
    update(pair('/  a = 1/', '/  a = 2/  b = 3/')),
    'def f():/    a = 2/    b = 3',
  ],
  ['a pair that begins at its tag', '  a/  b', update(pair('a/  b', 'a/  c')), '  a/  c'],
  [
    'a pair with its indentation at the tags',
    'if a:/    x()/    y()/    z()',
    update(pair('    y()', 'else:')),
    'if a:/    x()/else:/    z()',
  ],
  ['a pair that only moves a line', 'a:/  b/  c', update(pair('/  c/', '/c/')), 'a:/  b/c'],
  ['a patch, and not the pairs beside it', 'a/b', patch('-a/+A') + update(pair('b', 'B')), 'A/b'],
  ['a rewrite after a patch that missed', 'a', patch('-x/+y') + rewrite('New.'), 'New.'],
  ['a rewrite in a fence', 'a', rewrite(`Here:${fenced('let b = 1;')}`), 'let b = 1;'],
  [
    'a rewritten document that contains code',
    'a',
    rewrite(`# Guide${fenced('let b = 1;')}`),
    '# Guide/```js/let b = 1;/```',
  ],
  [
    'a pair whose quotes are plain',
    'x/Say: I’ll do “it” now.',
    update(pair('I\'ll do "it"', 'I\'ll not do "it"')),
    'x/Say: I’ll not do “it” now.',
  ],
  [
    'a pair whose spaces are plain',
    'Elle dit\u00a0: «\u202fOui.\u202f» Et',
    update(pair('dit : « Oui. »', 'dit : « Non. »')),
    'Elle dit : « Non. » Et',
  ],
  ['a hunk whose quotes are plain', 'It’s/“x”/b', patch(`It's/ "x"/-b/+c`), 'It’s/“x”/c'],
  ['a hunk whose letters are written otherwise', 'एक\u0921\u093c/b', patch('-एक\u095c/+दो/ b'), 'दो/b'],
  ['hunks separated by a bare “@@”', '# a/b/c', patch('@@/-# a/+# A/@@/-c/+C'), '# A/b/C'],
  ['a new text beside a quoted one', 'a', fenced(rewrite('Theirs.')) + rewrite('Ours.'), 'Ours.'],
  ['full code after a patch that missed', 'a', patch('-x/+y') + fenced('b'.repeat(51)), 'b'.repeat(51)],
])('applies %s', (_, before, reply, after) => {
  expect(hasCanvasUpdate(reply)).toBe(true);
  // `failedSearches` must be empty even where a patch missed and a rewrite or full code took over:
  // the result then describes only the edit that was used.
  expect(applyCanvasUpdate(text(before), reply)).toMatchObject({
    success: true,
    newCode: text(after),
    failedSearches: [],
  });
});

/**
 * Builds the part of a result that describes exactly one failed edit. The window counts lines from
 * 0 and includes its end, so one line has the same `start` and `end`.
 */
const missed = (preview: string, suggestedLineWindow: object | null) => ({
  failedDetails: [{ preview, suggestedLineWindow }],
});

test.each([
  [
    'a hunk that fits twice',
    'a/x/x',
    patch('@@ -1 +1 @@/-x/+y'),
    { failedSearches: ['@@ -1 +1 @@: hunk context matched 2 nearby locations'] },
  ],
  [
    'a hunk without line numbers whose new line stands elsewhere',
    'x/draft/final',
    patch('-draft/+final'),
    missed('draft', { start: 0, end: 0 }),
  ],
  ['a hunk beyond the end', 'a/b', patch('@@ -40,5 +40,6 @@/-x/+y'), missed('x', { start: 1, end: 1 })],
  [
    'added lines without any context',
    'a',
    patch('@@/+x'),
    missed('[headerless patch]: nothing tells where the new lines belong', { start: 0, end: 0 }),
  ],
  [
    'added lines under a name that occurs twice',
    'x/a/a',
    patch('*** Update File: f/@@ a/+b'),
    missed('@@ a: nothing tells where the new lines belong', { start: 0, end: 0 }),
  ],
  ['only added lines', 'a', patch('+x'), missed('No valid unified-diff hunks found.', null)],
  [
    'a text that occurs twice',
    'x/sum/summer',
    update(pair('sum', 'total')),
    missed('SEARCH text matched 2 locations', { start: 1, end: 1 }),
  ],
  [
    'a typo',
    'one/the harbour master/two',
    update(pair('the harbor master', 'x')),
    missed('the harbor master', { start: 1, end: 1 }),
  ],
  [
    'a typo that resembles two lines',
    'harbour 1/harbour 2',
    update(pair('harbor 3', 'x')),
    missed('harbor 3', null),
  ],
  ['a pair that was already applied', 'new', update(pair('old', 'new')), { noOpReason: 'already_applied' }],
  [
    'an example beside a hunk that was already applied',
    'a/B',
    patch('a/-b/+B') + fenced('x'.repeat(60)),
    { noOpReason: 'already_applied' },
  ],
  [
    'an example beside a hunk that missed',
    'a note, '.repeat(30),
    patch('-x/+y') + fenced(`${'x'.repeat(60)};`),
    { mode: 'patch' },
  ],
])('leaves the document alone for %s', (_, document, reply, result) => {
  // `result` holds only the fields that matter to a row, such as the reason or the window. The
  // unchanged text is checked for every row.
  expect(applyCanvasUpdate(text(document), reply)).toMatchObject({
    success: false,
    newCode: text(document),
    ...result,
  });
});

const PROSE = text('Short.//```js/let long = "code";/```//The end.');
/**
 * The outer fence has four backticks, so the three backticks inside `PROSE` can't close it.
 */
const IN_FENCE = `\`\`\`\`markdown\n${PROSE}\n\`\`\`\``;
const EXAMPLE = 'Kurz:\n```md\nShort.\n```';

// The type "markdown" is passed here because fences can be part of such a document. In the last
// row, the text begins and ends with a fence, but these belong to two different blocks, and
// removing them as one pair would damage both.
test.each([
  ['prose around longer code stays', PROSE, PROSE],
  ['a fence around all of it is removed', `\`\`\`markdown\n${PROSE}\n\`\`\``, PROSE],
  ['a longer fence around all of it, too', IN_FENCE, PROSE],
  ['a fence with the label “text”, too', `\`\`\`text\n${PROSE}\n\`\`\``, PROSE],
  ['an example stays beside its text', EXAMPLE, EXAMPLE],
  [
    'two fences at both ends stay',
    text('```md/example/```/and/```js/code/```'),
    text('```md/example/```/and/```js/code/```'),
  ],
])('a rewritten markdown document: %s', (_, body, newCode) =>
  expect(applyCanvasUpdate('Short.', rewrite(body), 'markdown').newCode).toBe(newCode),
);

test.each([
  [100, { start: 100, end: 102 }],
  [100_000, null],
])('after %i similar lines, the closest match of a search is %j', (count, window) => {
  // Three lines, once split at the slashes. The document has them with "harbor", so neither the
  // exact nor the plain search can match, and only the search for similar lines is left.
  const search = 'the harbour master: one/the harbour master: two/the harbour master: three';
  const similar = Array.from({ length: count }, (_, line) => `a harbour, and no master ${line}`);
  const document = [...similar, ...search.replaceAll('harbour', 'harbor').split('/')].join('\n');
  expect(applyCanvasUpdate(document, update(pair(search, 'x')))).toMatchObject(missed(text(search), window));
});

test('the summary counts the failed edits, unless the reply has its own summary', () => {
  // The second block has no hunk, since a lone added line says nothing about its place. It counts
  // as a failure but not as a hunk, hence "1/1" together with one miss.
  const reply = patch('@@ -2 +2 @@/-b/+B') + patch('+x');
  expect(applyCanvasUpdate('a\nb', reply)).toMatchObject({
    summary: 'Applied 1/1 patch hunks — 1 could not be matched.',
    changeLine: 1,
  });
  // The summary ends at the first closing bracket, even if that belongs to the text.
  expect(extractSummary(`${reply}[CANVAS_SUMMARY: see [1] here]`)).toBe('see [1');
  // A line break added at the end creates a third, empty line, whose index is 2.
  expect(firstChangedLine('a\nb', 'a\nb\n')).toBe(2);
  // Tags count only in capitals and without an addition after the name.
  expect(['[CANVAS_PATCH:note]', '[canvas_patch]'].some(hasCanvasUpdate)).toBe(false);
});

// Several of the lines look like patch syntax once they are marked: a deleted "-- x" becomes "---
// x" and an added "++ y" becomes "+++ y", just like the headers of a file. The parser has to tell
// them apart.
test('a generated patch turns the old text into the new one', () => {
  // Only a few different lines, so that the same context occurs in many places.
  const line = fc.constantFrom('a', 'b', '  a', '', '```', '-- x', '++ y', '@@ z', '# h');
  // "keep" is listed four times so that about two thirds of the lines are context. `size` lets the
  // arrays really grow towards `maxLength`, which gives patches with several hunks.
  const edits = fc.array(fc.tuple(line, fc.constantFrom('keep', 'keep', 'keep', 'keep', 'old', 'new')), {
    maxLength: 80,
    size: 'max',
  });
  fc.assert(
    fc.property(edits, (lines) => {
      // Leaves out the lines with the given fate. From a (keep), b (old) and # h (new), the text
      // before is a/b and the text after is a/# h.
      const without = (side: string) =>
        lines.map(([one, fate]) => (fate === side ? '' : `${one}\n`)).join('');
      const [before, after] = [without('new'), without('old')];
      const reply = `[CANVAS_PATCH]\n${createPatch('file', before, after)}[/CANVAS_PATCH]`;
      // Compares only the text, because both sides may be equal, and then nothing is applied.
      expect(applyCanvasUpdate(before, reply).newCode).toBe(after);
    }),
    { numRuns: 1000 },
  );
});

test('a pair gets the document’s indentation, whatever indentation the model has written', () => {
  // The least depth of 2 matches the largest `dedent`: a smaller one would make `repeat` throw on
  // a negative count. `old` and `next` need at least one line, as an empty SEARCH fails and an
  // empty REPLACE deletes.
  const depths = (least: number) =>
    fc.array(fc.integer({ min: 2, max: 5 }), { minLength: least, maxLength: 5 });
  const cases = fc.record({
    above: depths(0),
    old: depths(1),
    next: depths(1),
    below: depths(0),
    dedent: fc.integer({ min: 0, max: 2 }),
  });
  fc.assert(
    fc.property(cases, ({ above, old, next, below, dedent }) => {
      // The name and number make each line unique, so a pair can't match twice. With a level of 3
      // and a shift of 2, the document has 12 spaces where the model writes 4.
      const write = (name: string, levels: number[], shift = 0) =>
        levels.map((level, line) => `${'    '.repeat(level - shift)}${name}${line};`);
      const around = (lines: string[]) => [...write('a', above), ...lines, ...write('b', below)].join('\n');
      const reply = update(
        pair(`/${write('old', old, dedent).join('/')}/`, `/${write('new', next, dedent).join('/')}/`),
      );
      // The expected lines are written without the shift, so the lost levels must be restored from
      // the document.
      expect(applyCanvasUpdate(around(write('old', old)), reply).newCode).toBe(around(write('new', next)));
    }),
    { numRuns: 1000 },
  );
});
