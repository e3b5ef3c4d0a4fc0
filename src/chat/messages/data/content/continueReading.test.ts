/*
 * Checks with random replies that `continueReading` agrees with `readMessageContent`, however the
 * text is cut into updates. A reply is put together from `paragraphs`, then revealed in steps of
 * random length, with each reading passed on to the next. After each step, and once more when the
 * reply is finished, the outcome is compared with a fresh reading of the same text.
 */
import fc from 'fast-check';
import { type ContentReading, continueReading } from './continueReading';
import { type MessageReading, readMessageContent } from './readMessageContent';

/**
 * The titles contain brackets and quotes, so a marker that was ended at the first "]" would be cut
 * too early.
 */
const sources = JSON.stringify([{ url: 'https://a.example/x', title: 'A ] and "]]"' }, { title: 'B' }]);
/**
 * Many of these contain a blank line inside a fence, formula or marker, where the text must not be
 * cut, or never close what they open. The long one has about 600 characters, so that a few of them
 * exceed `REST_LIMIT`.
 */
const paragraphs = [
  `Long ${'paragraph '.repeat(60)}[1, 2]`,
  'A list:\n\n- one [1]\n- two `code \\n` and \\n a break',
  '## A heading\nwith text, *emphasis* and a [link](https://a.example/page).',
  '\n[STATUS:x]```js\nconst [a] = b; // [STATUS:x] ![x](https://a.example/code.png)\n\nconst c = "\\n";\n```\n',
  '\n```\ncode\n\nmore\n```[STATUS:x]Then [IMAGE:https://a.example/d.png]\n',
  '\n~~~md\n# A title\n\n[VIDEO:https://a.example/not.mp4]\n~~~\n',
  '\n```\nopen code\n\nwithout an end\n',
  '$$\nx^2\n$$ and $y$, for 5$',
  '\n$$\nx = 1\n\ny = 2\n$$\n',
  '\n\\begin{align}\nx &= 1\n\ny &= 2\n\\end{align}\n',
  '- Lupa $$ – pizza',
  `[CITATIONS:${sources}]`,
  `Text [RAG_CITATIONS:${sources}] around [MEETING_CITATIONS:[{"content":"Hello"}]]`,
  '[SEARCH_QUERIES:["tides","moon ]"]]',
  '[RAG_QUALITY:metadata_only][STATUS:searching] [KEEPALIVE]',
  '[REASONING:First\n\nthen] [REASONING_CHUNK_B64:w6k=][REASONING_CHUNK:last]',
  '![A chart](https://a.example/a.png "Title") and https://a.example/a.png/ or https://a.example/b.webp?x=1.',
  'Image:\n\nhttps://a.example/c.jpg',
  '[VIDEO:https://a.example/v.mp4][AUDIO:https://a.example/a.mp3]\n[AUDIO_DESCRIPTION:Song]\nhttps://youtu.be/abcdefghijk',
  '[MEDIA_GENERATING:image,16:9,40]',
  '[PLAN:{"goal":"G","steps":[{"title":"]"}]}] after the plan',
  '[RESEARCH_EVENT:{"a":[1]}] found',
  '[CANVAS_OPEN type=markdown]\n\nA document',
  '[CANVAS_PATCH]\n@@\n\n-a[/CANVAS_PATCH]',
  '{"url":"https://a.example","title":"t","content":"c"},\n\n{"url":"u","title":"t","content":"c"}',
  '[CITATIONS:[{"broken":',
  '[MEETING_TRANSCRIPT]\n\nSecret',
  '> quoted\n\n\n\n\nand far apart',
  'a ` lonely backtick \\t',
  '\n<think>\nFirst\n\nthen `x`\n</think>\n\nThe answer',
  '\n[CANVAS_OPEN html title="A"]\n<p>\n\n<b>*a* $x$</b>\n[/CANVAS_OPEN]',
  '\n```md\n# A\n\n```js\na()\n```\n\nwithin\n```\n',
];

/**
 * Nothing is settled before the unsettled text exceeds 3000 characters, so the larger `size` is
 * needed to reach that often. The separators with one line break or a space put a paragraph's
 * beginning in the middle of another block.
 */
const reply = fc
  .array(fc.tuple(fc.constantFrom(...paragraphs), fc.constantFrom('\n\n', '\n', ' ', '\n\n\n')), {
    size: '+1',
  })
  .map((parts) => parts.flat().join(''));

/** Spaces and line breaks around a paragraph make no difference. */
const comparable = ({ text, ...notes }: MessageReading) => ({
  text: text.replace(/\s*\n\n\s*/g, '\n\n'),
  ...notes,
});

test('reading a reply incrementally gives the same result as reading it at once', () => {
  fc.assert(
    fc.property(reply, fc.infiniteStream(fc.integer({ min: 1, max: 900 })), (text, lengths) => {
      let reading: ContentReading | undefined;
      for (let length = 0; length < text.length; ) {
        // The length may go past the end of the text; `slice` then returns all of it, and the loop
        // ends after comparing the whole text. A step of at most 900 characters can end within a
        // marker.
        length += lengths.next().value;
        const content = text.slice(0, length);
        reading = continueReading(content, true, reading);
        expect(comparable(reading.result)).toEqual(comparable(readMessageContent(content, true)));
      }
      // Continues from the last streamed reading, so it also proves that nothing held back or
      // settled during streaming distorts the finished reply. For an empty text, the loop never
      // ran and `reading` is undefined.
      const finished = continueReading(text, false, reading).result;
      expect(comparable(finished)).toEqual(comparable(readMessageContent(text)));
    }),
    { numRuns: 300 },
  );
});
