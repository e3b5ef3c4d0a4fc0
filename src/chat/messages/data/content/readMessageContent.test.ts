/*
 * Runs whole replies through `readMessageContent` and checks what comes out: the shown text, the
 * thoughts, the media and the citations. Complete replies are compared with a fixed result, while
 * streamed ones are cut at each length and read again with `isStreaming` set, as if they were
 * still arriving. The remaining tests limit the CPU time for long repetitive input and check that
 * stages don't disturb each other, such as fences with citations. No state is shared between
 * tests, so they can run in any order.
 */
import { cpuTime } from '@/testing/cpuTime';
import { readMessageContent } from './readMessageContent';

/**
 * By default the reply counts as complete. Then nothing is cut from its end, and an unclosed
 * "<think>" loses only its tag, which the row "thoughts without a closing tag" relies on.
 */
const shownText = (content: string, isStreaming = false) => readMessageContent(content, isStreaming).text;

// A row holds a name, the content and the expected text, where null means that the content must
// come out unchanged. Many null rows are near misses of a pattern, so a regex that is loosened for
// one row tends to fail in another.
test.each([
  [
    'markers of the service',
    '[STATUS:searching]Hi[SEARCH_AUTO_ENABLED:true] [AGENT_NARRATION_END]there',
    'Hi there',
  ],
  ['text that only looks like a marker', '[STATUS:two words] [PLAN: for Monday] [1] [a](b)', null],
  ['an image with a relative path', 'See [IMAGE:relative/path.png]', 'See'],
  ['escaped line breaks', 'a\\nb\\tc `\\n` and ``a`\\n``', 'a\nb\tc `\\n` and ``a`\\n``'],
  ['a closing fence directly after the code', '```py\nprint(2)```\nThen', '```py\nprint(2)\n```\nThen'],
  ['a diff of a README', '```diff\n+```sh\n+npm i\n+```\n```\nThen', null],
  ['TeX in a sentence', '\\nabla and \\tan x\\nThen', '\\nabla and \\tan x\nThen'],
  [
    'references to a search',
    'Rain[cite: 1, 2] \ue200cite\ue202turn0search1\ue201fell【4:0†a.pdf】.',
    'Rain fell.',
  ],
  ['paragraphs far apart', '\n\na\n\n\n\n\nb\n', 'a\n\nb'],
  [
    'search results that leaked',
    'a {"url":"u","title":"t","content":"c"}, {"url": "v", "title": "t", "content": "c"} b',
    'a  b',
  ],
  ['an image between words', 'The logo https://a.example/l.PNG, in red', 'The logo , in red'],
  [
    'an image in a sentence without spaces',
    '见https://a.example/l.png?w=800，红色的标志。',
    '见，红色的标志。',
  ],
  ['an image directly before a word', '见https://a.example/l.png?w=800红色的标志。', null],
  ['images that the text needs', '[Get it](https://a.example/l.png) or `https://a.example/l.png`', null],
  ['how an image is written', 'Write `![text](address)` for it.', null],
  ['an image to which a link leads', 'See [it][1]\n\n[1]: https://a.example/l.png', null],
  ['a link to a video', 'See https://www.youtube.com/watch?v=abcdefghijk', null],
  [
    'edits of a document',
    'Done [CANVAS_PATCH]\n@@\n-a\n[/CANVAS_PATCH]\n\n[CANVAS_OPEN type=html]Body[/CANVAS_OPEN]',
    'Done \n\nBody',
  ],
  [
    'an edit with its summary',
    '[CANVAS_UPDATE]a[/CANVAS_UPDATE]\n[CANVAS_SUMMARY: Shorter now.]',
    'Shorter now.',
  ],
  [
    'a marker before code',
    '[STATUS:x]```js\n![a](https://a.example/a.png)\n```',
    '```js\n![a](https://a.example/a.png)\n```',
  ],
  ['a marker after code', '```\na\n```[STATUS:x]So [IMAGE:https://a.example/a.png]', '```\na\n```\nSo'],
  ['a marker before a language', '```[KEEPALIVE]js\na\n```', '```js\na\n```'],
  ['thoughts that end at a fence', '[REASONING:Try\n```\na\n```]See [IMAGE:https://a.example/a.png]', 'See'],
  [
    'an image without a blank before it',
    'Logo:https://a.example/l.png IMAGE: https://a.example/m.png',
    'Logo:',
  ],
  ['a diagram for the canvas', '[CANVAS_OPEN mermaid]\n```mermaid\npie\n```', '```mermaid\npie\n```'],
  ['thoughts', '<think>\nSo:\n\n```\na\n```\n</think>\n\nCanberra.<|im_end|>', 'Canberra.'],
  ['thoughts without an opening tag', 'I should say yes.\n</think>\n\nYes', 'Yes'],
  ['thoughts without a closing tag', '<think>\nYes', 'Yes'],
  ['a text about thoughts', 'Put `<think>` before them and `</think>`, or bare </think>, behind.', null],
  [
    'a tool call',
    'I look.\n\n<function_calls>\n<invoke name="s">\n</function_calls>\n\nRain.',
    'I look.\n\nRain.',
  ],
  [
    'a page that is announced without a fence',
    'Here:\n\n[CANVAS_OPEN html title="A"]\n<p>\n\n\n*a*\n[/CANVAS_OPEN]\n\nBye',
    'Here:\n\n```html\n<p>\n\n\n*a*\n```\n\nBye',
  ],
  [
    'code that is still being written',
    '[CANVAS_OPEN type="tsx" title="A [draft]"]\nconst a = 1;',
    '```tsx\nconst a = 1;',
  ],
  [
    'code in any language',
    '[CANVAS_OPEN title="Base" type="code" lang="css"]\n.a {}\n[/CANVAS_OPEN]',
    '```css\n.a {}\n```',
  ],
  [
    'JSON without a fence',
    'So:\n\n{\n  "a": "*b*\\nc"\n}\nYes',
    'So:\n\n```json\n{\n  "a": "*b*\\nc"\n}\n```\n\nYes',
  ],
  ['brackets that aren’t JSON', '[\n{a}\n]', null],
  ['quoted end tokens', 'Write `<|im_end|>` or `<end_of_turn>`.', null],
  ['an end token', 'It is <s>not</s> so.</s>', 'It is <s>not</s> so.</s>'],
  ['a document', '[CANVAS_OPEN markdown title="A [draft]"]\n# A\n[/CANVAS_OPEN]', '# A'],
  ['a fenced page', '[CANVAS_OPEN html]\n```html\n<p>\n```\n[/CANVAS_OPEN]', '```html\n<p>\n```'],
])('the text that is shown for %s', (_, content, text) => {
  // With `??`, only null falls back to the content; an expected empty text would still be compared
  // as such.
  expect(shownText(content)).toBe(text ?? content);
});

test('while thoughts arrive, none of them appear briefly in the answer', () => {
  const reply = '<think>\nOne\n\ntwo\n</think>\n\nYes';
  for (let length = 1; length <= reply.length; length++) {
    // The check is reversed on purpose: the shown text has to be a part of "Yes", so "", "Y" and
    // "Ye" pass at the various lengths, but a single "O" from the thought fails.
    expect('Yes').toContain(shownText(reply.slice(0, length), true));
  }
  expect(readMessageContent(reply).reasoning).toBe('One\n\ntwo');
});

test('links to web pages about videos and recordings stay in the text', () => {
  const content = '- Tides · [Video](https://sea.example/1) · [Audio](https://youtu.be/abcdefghijk)';
  const { text, media } = readMessageContent(content);
  expect(text).toBe(content);
  expect(media).toMatchObject({ videos: [], audios: [], youtubeVideos: [{ videoId: 'abcdefghijk' }] });
});

test('code is shown as it was written', () => {
  // The lines are joined with two blank lines because prose would have them reduced to one, so
  // this also shows that spacing in code is kept.
  const code = [
    '[IMAGE:https://a.example/a.png] ![a](https://a.example/b.png) https://a.example/c.png',
    '[VIDEO:https://a.example/v.mp4] [AUDIO_DESCRIPTION:x]',
    '[STATUS:x] [SEARCH_AUTO_ENABLED:true] \\n {"url":"u","title":"t","content":"c"}',
  ].join('\n\n\n');
  // The second content is never closed: "```" can't end a fence that was opened with "~~~~", so
  // everything up to the end remains code.
  for (const content of [`\`\`\`\n${code}\n\`\`\``, `- A list\n  ~~~~js\n  \`\`\`\n${code}`]) {
    const { text, media } = readMessageContent(content);
    expect(text).toBe(content);
    expect(media).toMatchObject({ inlineImages: [], videos: [] });
  }
});

describe('while a reply arrives', () => {
  // Several JSON strings contain a "]", which would end their marker too early if the first
  // bracket counted. Words added between the markers must not contain three capitals in a row,
  // quotes or braces, since the test below takes these for leaked markers.
  const reply = [
    'Hello [STATUS:searching]there, [1] see',
    '[CITATIONS:[{"url":"https://a.example","title":"A ] b"}]]',
    '[RAG_CITATIONS:{"citations":[{"documentName":"C]"}]}] the',
    '![chart](https://a.example/chart.png?token=1)',
    '[VIDEO:https://a.example/v.mp4]video [Video](https://a.example/w.mp4) and',
    '[PLAN:{"goal":"]","steps":[]}][REASONING:One\n\ntwo]more',
    '[CANVAS_PATCH file=a]x[/CANVAS_PATCH]text',
  ].join(' ');

  test('no part of a marker ever shows, and the text only grows', () => {
    let before = '';
    for (let length = 1; length <= reply.length; length++) {
      const { text, media } = readMessageContent(reply.slice(0, length), true);
      expect(text).not.toMatch(/[A-Z]{3}|https|[{}"]/);
      // Text once shown may not be withdrawn. After "there, [" the bracket is held back, as a
      // marker could follow; with "[1" it can't be one, and both characters appear.
      expect(text.slice(0, before.length)).toBe(before);
      before = text;
      // The app would request an image with an incomplete URL in vain.
      expect(media.inlineImages).toEqual(
        media.inlineImages.length ? [{ url: 'https://a.example/chart.png?token=1' }] : [],
      );
    }
  });

  test.each([
    ['a marker that breaks off', 'One [CITATIONS:[{"url":"a\nTwo'],
    ['a sentence in brackets', 'One [PLAN: to rest and\nTwo [NOTE: that all is well'],
    ['a URL in the middle', 'One https://a.example/page\nTwo'],
  ])('%s doesn’t delay any text', (_, content) => {
    // Only the last line is searched for an incomplete marker, so "\nTwo" releases the broken one
    // before it. "[NOTE:" is in the last line, but isn't among the known names.
    expect(readMessageContent(content, true).text).toBe(content);
  });
});

// In the first row, the chunk "b" comes after both whole thoughts, although it stands between
// them.
test.each([
  ['[REASONING:a][REASONING_CHUNK:b][REASONING:c]', 'acb', ''],
  ['[REASONING:x]y]', 'x', 'y]'],
  ['[REASONING_CHUNK_B64:w6k=][REASONING_CHUNK_B64:/w==][REASONING_CHUNK_B64:a]', 'éÿ', ''],
  ['[REASONING: ]', '', ''],
])('the thoughts in %s are %j', (content, reasoning, text) => {
  expect(readMessageContent(content)).toMatchObject({ reasoning, text });
});

test('a hostile reply takes a moment, not minutes', () => {
  const beginnings = [
    '[CITATIONS:[{',
    '[REASONING:',
    '[Video](http://',
    '![',
    '![a](b "',
    'https://youtube.com/watch?',
  ];
  for (const beginning of [
    ...beginnings,
    '{"url":"',
    '`a``b',
    '```\n',
    '\n',
    '[CANVAS_PATCH ',
    '[KEEPALIVE ',
    '\n<think>',
    '</think>',
    '[CANVAS_OPEN html ',
    '[CANVAS_OPEN html]<p>',
    '\n<html ',
    '```md\n```js\n',
    '\\[a',
    '( \\a',
    '$5\\a',
  ]) {
    // `repeat` rounds its count down, so each text has about 500,000 characters: 38,461 times the
    // 13 of "[CITATIONS:[{" is 499,993. The final "]" matters, because `findUnfencedCode` searches
    // for tags only up to the last one and would otherwise skip the unclosed "[CANVAS_OPEN html ".
    const text = `${beginning.repeat(500_000 / beginning.length)} ]`;
    expect(cpuTime(() => readMessageContent(text))).toBeLessThan(5000);
    // Streaming adds `withoutIncompleteMarker`, which must stop at the first incomplete marker
    // instead of scanning the rest again from each one.
    expect(cpuTime(() => readMessageContent(text, true))).toBeLessThan(5000);
  }
});

test('thoughts keep their math as it was written', () => {
  // The brackets are in pairs here, unlike in "[REASONING:x]y]", where the first "]" ends the
  // thought. Thoughts have to be taken out before `extractMath`, or placeholders would replace
  // their formulas.
  const thought = 'So $a[0] \\times 2$ and \\[x\\] cost $5';
  expect(readMessageContent(`[REASONING:${thought}]Yes`)).toMatchObject({ reasoning: thought, text: 'Yes' });
});

test('a source may quote code', () => {
  const sources = JSON.stringify([{ title: 'Guide', snippet: '[1]```js' }]);
  // The snippet's "]```js" looks like a marker before a fence. A line break inserted there would
  // make the JSON invalid, so it may only come after the whole marker.
  const { text, citations } = readMessageContent(`[CITATIONS:${sources}]\`\`\`js\na\n\`\`\``);
  expect([text, citations]).toMatchObject(['```js\na\n```', [{ snippet: '[1]```js' }]]);
});
