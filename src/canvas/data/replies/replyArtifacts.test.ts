/*
 * Checks how the text of an assistant's reply becomes a canvas document: reading the marker that
 * announces one, judging whether the user asked for one, choosing between a code block and the
 * whole prose, titling the result and cleaning it. The last table covers which file of a project
 * opens. The cases pass literal strings to functions and compare what these return, without a
 * canvas, a network or shared state, so their order doesn't matter. Many inputs sit close to a
 * limit or differ from a neighbour in one detail, so shortening a filler text can make a case test
 * something else.
 */
import { describeCode } from '../artifactTitle';
import type { ProjectFile } from '../harnessProject';
import { detectUserCanvasIntent } from './canvasIntent';
import { parseCanvasOpen } from './canvasOpenMarker';
import { pickProjectOpenTarget } from './projectArtifact';
import { canvasOpenFallback, findArtifactToOpen, findCanvasArtifactForMessage } from './replyArtifacts';
import { sanitizeForCanvas } from './sanitizeForCanvas';

/**
 * Ends with a line break, so that text appended to it begins on a new line. Nested calls give the
 * inner and outer fences the same three backticks, which is the ambiguous input that several cases
 * need.
 */
const fenced = (language: string, code: string) => `\`\`\`${language}\n${code}\n\`\`\`\n`;

// `toEqual` ignores keys that are undefined, so a case without `title` or `language` still demands
// that the parser sets none. An unknown bare word such as `essay` is tolerated and gives markdown,
// but `type=essay` makes the marker invalid. The last cases put a marker too late in the reply,
// after six lines or 501 characters, where it no longer counts.
test.each([
  ['[CANVAS_OPEN html title="A page"]\n<p>x</p>', { type: 'html', title: 'A page', body: '<p>x</p>' }],
  [
    '[CANVAS_OPEN title="To [Name]"]Dear [Name]',
    { type: 'markdown', title: 'To [Name]', body: 'Dear [Name]' },
  ],
  [
    String.raw`[CANVAS_OPEN title="The \"best\" [x]"]One`,
    { type: 'markdown', title: 'The "best" [x]', body: 'One' },
  ],
  ['[CANVAS_OPEN title=“To [Name]”]One', { type: 'markdown', title: 'To [Name]', body: 'One' }],
  [
    `[canvas_open: js type=py lang='python']Run:\n${fenced('', 'x = 1')}[/Canvas_Open ] Bye`,
    { type: 'python', language: 'python', body: 'x = 1' },
  ],
  [
    `${fenced('', '[CANVAS_OPEN svg]')}[CANVAS_OPEN essay]One[CANVAS_OPEN]Two`,
    { type: 'markdown', body: 'One' },
  ],
  [
    `[CANVAS_OPEN]${fenced('md', `# A\n${fenced('js', 'x')}end`)}`,
    { type: 'markdown', body: '# A\n```js\nx\n```\nend' },
  ],
  [
    `[CANVAS_OPEN]Here:\n${fenced('markdown', `# A\n\n${fenced('js', 'x')}\nend`)}Bye`,
    { type: 'markdown', body: '# A\n\n```js\nx\n```\n\nend' },
  ],
  [
    `[CANVAS_OPEN]# On notes\n${fenced('md', '# A')}Begin so.`,
    { type: 'markdown', body: '# On notes\n```md\n# A\n```\nBegin so.' },
  ],
  [
    `[CANVAS_OPEN]Write your notes so:\n${fenced('md', '- Date')}Keep them short.`,
    { type: 'markdown', body: `Write your notes so:\n${fenced('md', '- Date')}Keep them short.` },
  ],
  [`[CANVAS_OPEN]${fenced('md', '# A\nB')}## What is new\nAll of it.`, { type: 'markdown', body: '# A\nB' }],
  [
    `[CANVAS_OPEN py]Here is the script that you have asked for:\n${fenced('', 'x = 1')}`,
    { type: 'python', body: 'x = 1' },
  ],
  ...[
    ['python', `"""Shows tides.\n\n${fenced('', 'python tides.py --port Holm --days 14')}"""\nprint(1)`],
    ['html', `<pre>\n${fenced('', 'python tides.py --port Holm')}</pre>`],
  ].map(([type, body]): [string, object] => [`[CANVAS_OPEN ${type}]${body}`, { type, body }]),
  [
    '[CANVAS_OPEN csv title="Crew"]*Ana*,1',
    { type: 'code', title: 'Crew', language: 'csv', body: '*Ana*,1' },
  ],
  ['[CANVAS_OPEN type="json"]{}', { type: 'code', language: 'json', body: '{}' }],
  ['[CANVAS_OPEN md]<div class="a page">', { type: 'html', body: '<div class="a page">' }],
  ['[CANVAS_OPEN type=essay]x', null],
  [`${'line\n'.repeat(6)}[CANVAS_OPEN]x`, null],
  [`${'x'.repeat(501)}[CANVAS_OPEN]x`, null],
])('reads %j', (reply, marker) => expect(parseCanvasOpen(reply)).toEqual(marker));

// The reply is the same for all prompts, so the prompt alone decides. The two about colours differ
// in their ending: the question mark turns a request into a question.
test.each([
  ['put this in the canvas', true],
  ['which colours work best in the canvas, please', true],
  ['write it as md', true],
  ['| a | b |\n|---|---|', true],
  ['which colours work best in the canvas?', false],
  ['draw on an HTML canvas', false],
  ['what does `use canvas` do', false],
])('%j asks for the canvas: %s', (prompt, expected) =>
  expect(detectUserCanvasIntent(prompt, '# A')).toBe(expected),
);

// The pasted prompt is the same both times, and its first line looks like a heading. What differs
// is the fence of the reply: in `yaml`, a line with "#" is a comment, while in `md` it is a
// heading.
test('an answer whose code has comments isn’t a document, but one with a fenced document is', () => {
  const asks = (reply: string) => detectUserCanvasIntent('# web server\nport: 80\nWhy does it fail?', reply);
  expect([asks(fenced('yaml', '# web server')), asks(fenced('md', '# Report'))]).toEqual([false, true]);
});

// A top heading wins over a deeper one before it, and a "#" line within a fence is no heading.
// Underscores in inline code survive the removal of marks.
test.each([
  ['mermaid', 'stateDiagram-v2\n a', 'State Diagram'],
  ['md', '#### Deep\n# **Bold** plain `snake_case_`', 'Bold plain snake_case_'],
  ['py', 'class Parser:\n  def __init__(self): pass', 'Parser'],
  ['html', '<p>x</p>', 'Html'],
  ['html', '<title>Smith &amp; Sons</title>', 'Smith & Sons'],
  ['tsx', 'export default function Clock() { return <p /> }', 'Clock'],
  ['markdown', `So:\n${fenced('bash', '# Install nginx\napt install nginx')}\n## Next`, 'Next'],
])('the title of %s %j is %j', (language, code, title) =>
  expect(describeCode({ language, code }).title).toBe(title),
);

// Prose is the length of the reply minus that of the code, so the fence counts as prose. In the
// first case this is 11 + 339 = 350, which exceeds the 250 of code but not the minimum of 400, so
// the code opens. In the second, it is 911 against 100. The last code has 6 characters, below the
// minimum of 8.
test.each([
  [fenced('js', 'x'.repeat(250)) + 'p'.repeat(339), 'javascript'],
  [fenced('js', 'x'.repeat(100)) + 'p'.repeat(900), 'markdown'],
  [fenced('python', 'x'.repeat(20)) + fenced('md', 'p'.repeat(20)), 'markdown'],
  [fenced('js', 'x = 1;'), undefined],
])('a reply opens as its code unless it is mostly prose (%#)', (reply, type) => {
  expect(findCanvasArtifactForMessage(reply, 'm')?.type).toBe(type);
});

// Only text before the code can make it a part of prose. With 400 characters after the script, or
// 300 on either side, the script still opens; with 400 before `cd a`, the whole reply does. Code
// mode without a request opens the page but not the script. A marker with an empty body is passed
// over, and the words after it become the document.
test.each([
  ['code', 'Go', fenced('html', '<p>x</p>'), 'html'],
  ['code', 'Go', fenced('python', 'x = 1'), undefined],
  [null, 'Go', fenced('html', '<p>x</p>'), undefined],
  [null, 'Use the canvas', fenced('python', 'x = 1'), 'python'],
  [null, 'Use the canvas', fenced('python', 'x = 1') + 'p'.repeat(400), 'python'],
  [
    null,
    'Use the canvas',
    `Try:\n${fenced('python', 'x = 1')}${fenced('sh', 'ls')}${'p'.repeat(400)}`,
    'python',
  ],
  [null, 'Use the canvas', `${'p'.repeat(300)}\n${fenced('python', 'x = 1')}${'p'.repeat(300)}`, 'python'],
  [null, 'Use the canvas', `${'p'.repeat(400)}\n${fenced('sh', 'cd a')}`, 'markdown'],
  ['code', 'Use the canvas', fenced('python', 'x = 1') + 'p'.repeat(400), 'python'],
  [null, 'Use the canvas', fenced('mermaid', 'pie') + 'p'.repeat(400), 'mermaid'],
  [null, 'Use the canvas', '[CANVAS_OPEN html] [/CANVAS_OPEN]Words', 'markdown'],
  [null, 'Use the canvas', '[PLAN:{"steps":[]}]Change what you like.', undefined],
])('in mode %s, %j answered by %j opens %s', (aiMode, userPrompt, response, type) => {
  expect(findArtifactToOpen({ assistantMessageId: 'm', response, userPrompt, aiMode })?.type).toBe(type);
});

test('the marks of a bold heading aren’t part of the document’s title', () => {
  expect(canvasOpenFallback(null, 'm', '# **Travel plan**\n\nBy train.')?.title).toBe('Travel plan');
});

// The README's own fences close with the same backticks as the outer one. Ending at the first of
// these would cut the document off after `npm i`.
test('a README opens with its commands', () => {
  const readme = `# Tides\n\n${fenced('bash', 'npm i')}\n## Files\n\n${fenced('', 'src/')}\nMIT`;
  const reply = `Here it is:\n\n${fenced('markdown', readme)}\nShall I add a badge?`;
  expect(findCanvasArtifactForMessage(reply, 'm')?.code).toBe(readme);
});

// The outer fence grows to four backticks, as the inner one would otherwise close it.
test('a README within a document stays in one piece', () => {
  const code = fenced('js', 'x');
  const reply = `[CANVAS_OPEN]Copy this:\n\n${fenced('', `# Tides\n${code}`)}\nBye`;
  expect(findCanvasArtifactForMessage(reply, 'm')?.code).toBe(
    `Copy this:\n\n\`\`\`\`\n# Tides\n${code}\n\`\`\`\`\n\nBye`,
  );
});

// Without a code block, the prose itself would open because the user asked for markdown.
// `hasFiles` stops that.
test('what a reply says about the files that it delivers isn’t a document', () => {
  const reply = {
    assistantMessageId: 'm',
    response: 'Here they are.',
    userPrompt: 'As markdown',
    aiMode: null,
  };
  expect([findArtifactToOpen(reply)?.code, findArtifactToOpen({ ...reply, hasFiles: true })]).toEqual([
    'Here they are.',
    null,
  ]);
});

// Whatever follows an edit marker is dropped with it, here the "x".
test('a document has no markers', () => {
  expect(sanitizeForCanvas('[REASONING:hm]<THINK>so</think>A\n[STATUS:busy]\n\n\n\nB[CANVAS_PATCH]x')).toBe(
    'A\n\nB',
  );
});

test('a document has the pictures of its reply', () => {
  const images = JSON.stringify([{ url: 'https://a.test/1' }, { url: 'https://a.test/2' }]);
  expect(
    sanitizeForCanvas(`- [IMAGE:https://a.test/0]\n[MEDIA_GENERATING:image]Two:[GENERATED_IMAGES:${images}]`),
  ).toBe('- ![](https://a.test/0)\nTwo:\n\n![](https://a.test/1)\n\n![](https://a.test/2)');
});

// The thoughts hold a marker, a code block and 594 characters of filler, enough to make the reply
// count as mostly prose if they weren't removed first. The second document consists of nothing but
// thinking tags and must keep them, as they come after the marker and are its content.
test('the model’s thoughts don’t get into a document', () => {
  const thoughts = `<think>\nI use [CANVAS_OPEN md].\n${fenced('py', 'only_an_idea = 1')}${'Well. '.repeat(99)}</think>\n`;
  const open = (reply: string) => findCanvasArtifactForMessage(thoughts + reply, 'm')?.code;
  expect(open(fenced('py', 'x = 1 + 2'))).toBe('x = 1 + 2');
  expect(open('[CANVAS_OPEN md]\n<thinking>\nA prompt\n</thinking>')).toBe(
    '<thinking>\nA prompt\n</thinking>',
  );
});

// Without an authored entry, `index.html` is never picked, even if nothing else can open.
// `docs/README.md` beats the earlier `a.md` because well-known names come first, and `about.html`
// beats `a.txt` because pages come before other texts.
test.each([
  [true, ['README.md', 'index.html'], 'index.html'],
  [false, ['index.html', 'a.md', 'docs/README.md'], 'docs/README.md'],
  [false, ['index.html', 'a.txt', 'about.html'], 'about.html'],
  [false, ['index.html', 'a.pdf'], undefined],
  [false, ['uploads/0a1b2c3d-0000-4000-8000-0123456789ab-notes.md', 'a.pdf'], undefined],
])('with an authored entry: %s, of %j opens %s', (entryAuthored, paths, opened) => {
  // The empty `mime` leaves the decision to the file extension. `name` lacks the folder, so
  // `docs/README.md` is recognised by its name, not by its path.
  const file = (path: string): ProjectFile => ({
    path,
    name: path.replace('docs/', ''),
    kind: path.endsWith('pdf') ? 'other' : 'text',
    mime: '',
    bytes: 1,
  });
  const listing = { id: null, site: null, entry: 'index.html', entryAuthored, files: paths.map(file) };
  expect(pickProjectOpenTarget(listing)?.file.path).toBe(opened);
});
