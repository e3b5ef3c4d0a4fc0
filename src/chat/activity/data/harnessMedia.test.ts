import { applyHarnessMediaArrival, applyHarnessMediaToolStart, joinStreamAndMedia } from './harnessMedia';

type Step = [tool: string, input: object] | Parameters<typeof applyHarnessMediaArrival>[1];

const kite = { url: 'https://media.example/kite.PNG?size=2', name: '[A] kite' };
const KITE = `![A kite](${kite.url})`;

test.each<[string, Step[], string]>([
  [
    'two pictures being made',
    [
      ['media.generate_image', { aspect_ratio: ' 1.85:1 ' }],
      ['edit_image', {}],
    ],
    '[MEDIA_GENERATING:image,1.85:1]',
  ],
  [
    'an aspect that is none',
    [['x.generate_video', { aspectRatio: '100:1' }]],
    '[MEDIA_GENERATING:video,16:9]',
  ],
  [
    'a picture that arrives twice, and another being made',
    [['generate_image', {}], kite, kite, ['generate_image', {}]],
    KITE,
  ],
  [
    'music beside a picture',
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
  expect(joinStreamAndMedia(joined, mediaText)).toBe(joined);
});

test('the blank lines of a reply stay unchanged', () => {
  const code = '```py\nimport os\n\n\ndef main(): …\n```';
  expect(joinStreamAndMedia(code, KITE)).toBe(`${code}\n\n${KITE}`);
});
