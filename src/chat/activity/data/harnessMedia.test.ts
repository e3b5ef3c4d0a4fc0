/*
 * Plays the steps of a turn into the media text, then checks the reply that joining produces. A
 * step is either a tuple, for a tool that starts, or an object, for media that arrives.
 */
import { applyHarnessMediaArrival, applyHarnessMediaToolStart, joinStreamAndMedia } from './harnessMedia';

type Step = [tool: string, input: object] | Parameters<typeof applyHarnessMediaArrival>[1];

const kite = { url: 'https://media.example/kite.PNG?size=2', name: '[A] kite' };
/**
 * The brackets are dropped from the name, as a "]" would end it early in the link.
 */
const KITE = `![A kite](${kite.url})`;

// A second start adds no marker if the text already has one of that kind or a finished item. Music
// has no default aspect, so its "1:1" is ignored, and it ends up below the image because links are
// joined before markers.
test.each<[string, Step[], string]>([
  [
    'two images that are being generated',
    [
      ['media.generate_image', { aspect_ratio: ' 1.85:1 ' }],
      ['edit_image', {}],
    ],
    '[MEDIA_GENERATING:image,1.85:1]',
  ],
  [
    'an invalid aspect ratio',
    [['x.generate_video', { aspectRatio: '100:1' }]],
    '[MEDIA_GENERATING:video,16:9]',
  ],
  [
    'an image that arrives twice, and another that is being generated',
    [['generate_image', {}], kite, kite, ['generate_image', {}]],
    KITE,
  ],
  [
    'music and an image',
    [['generate_music', { aspectRatio: '1:1' }], kite],
    `${KITE}\n\n[MEDIA_GENERATING:music]`,
  ],
  [
    'a sound',
    [['generate_music', {}], { url: 'https://media.example/1', mimeType: 'audio/mpeg' }],
    '[Audio](https://media.example/1)',
  ],
])('%s', (_, steps, shown) => {
  const mediaText = steps.reduce(
    (text: string, step) =>
      Array.isArray(step) ? applyHarnessMediaToolStart(text, ...step) : applyHarnessMediaArrival(text, step),
    '',
  );
  const joined = joinStreamAndMedia('Here. ', mediaText);
  expect(joined).toBe(`Here.\n\n${shown}`);
  // Joining again must change nothing, since a reply may already contain the links and markers.
  expect(joinStreamAndMedia(joined, mediaText)).toBe(joined);
});

test('the blank lines of a reply stay unchanged', () => {
  const code = '```py\nimport os\n\n\ndef main(): …\n```';
  expect(joinStreamAndMedia(code, KITE)).toBe(`${code}\n\n${KITE}`);
});
