/*
 * Checks how image and video settings adapt to a model: what it offers, and what becomes of a
 * choice that it lacks. Most tests are tables whose rows give the model's fields and the expected
 * result. `testModel` turns those fields into a model, which then goes through the functions of
 * the data modules.
 */
import { testModel } from '@/testing/testModel';
import { DEFAULT_IMAGE_CONFIG, getImageControls, normalizeImageConfig } from './imageConfig';
import { getImageAspectRatios } from './imageModels';
import { getVideoGenerationEstimate, normalizeVideoConfig, type VideoGenerationConfig } from './videoConfig';

const video: VideoGenerationConfig = {
  duration: 10,
  resolution: '480p',
  aspectRatio: '3:4',
  generateAudio: true,
};

// The second object holds only the fields that should change. `8K` is unknown and skipped, so `4K`
// becomes the first choice. `4k` in lower case is unknown too, which brings back the usual
// resolutions, including 480p. A maximum of 0 counts as 30 seconds, and a maximum of 3 still
// leaves the 5-second option.
test.each([
  [{}, {}],
  [{ video_resolutions: ['1080p', '720p'] }, { resolution: '1080p' }],
  [{ video_resolutions: ['8K', '4K'] }, { resolution: '4K' }],
  [{ video_resolutions: ['4k'], video_max_duration_seconds: 0 }, {}],
  [
    { video_max_duration_seconds: 3, video_supports_audio: false },
    { duration: 5, generateAudio: false },
  ],
])('a video model with %j changes %j', (fields, changes) => {
  expect(normalizeVideoConfig(video, testModel('a/1', fields))).toEqual({ ...video, ...changes });
});

test('longer videos have a longer estimate', () => {
  const estimates = [5, 10].map(
    (duration) => getVideoGenerationEstimate({ ...video, duration }).estimatedDuration,
  );
  // Five seconds average 2 minutes, so 1.6 and 3 are rounded to 2 and 3. Ten seconds average 3
  // minutes, so 2.4 and 4.5 become 2 and 5.
  expect(estimates).toEqual(['2-3 minutes', '2-5 minutes']);
});

const onFal = { image_generation_provider: 'fal' };

// The count and the last ratio together tell which list was chosen. In the last row, the
// duplicate, the word, the zero and the ratio with a space are dropped, which leaves `1:1` and
// `1.5:1`.
test.each([
  ['OpenAI/GPT-Image-2.5-preview', {}, 15, '1:3'],
  ['openai/gpt-image-25', {}, 0, undefined],
  ['openai/gpt-image-1.5', {}, 3, '2:3'],
  ['google/gemini-3.1-flash-image', {}, 14, '8:1'],
  ['a/1', { gateway_model_id: 'google/gemini-3-pro-image' }, 10, '21:9'],
  ['xai/grok-imagine-image-2.0', {}, 15, '5:2'],
  ['a/seedream', {}, 0, undefined],
  ['a/1', { ...onFal, fal_image_model_id: 'b/seedream' }, 15, '1:3'],
  ['a/1', { image_supported_aspect_ratios: ['1:1', '1:1', 'wide', '0:3', '16 :9', '1.5:1'] }, 2, '1.5:1'],
])('%s with %j has %d ratios, the last %s', (id, fields, count, last) => {
  const ratios = getImageAspectRatios(testModel(id, fields));
  expect([ratios.length, ratios.at(-1)]).toEqual([count, last]);
});

// The `x` after the digit in `gpt-image-1x` breaks the word boundary that the pattern requires.
// `gemini-3` has a matching name, but doesn't generate images.
test.each([
  ['openai/dall-e-3', false, { hasQuality: true, hasResolution: true }],
  ['openai/gpt-image-1x', true, { hasQuality: false, hasResolution: false }],
  ['tencent/hy-image-v3.5-preview', true, { hasQuality: false, hasResolution: true }],
  ['google/gemini-3', false, { hasQuality: false, hasResolution: false }],
])(
  'the model %s, which generates images: %s, has the settings %j',
  (id, supports_image_generation, controls) => {
    expect(getImageControls(testModel(id, { supports_image_generation }))).toEqual(controls);
  },
);

test('an aspect ratio is kept if there is no model, or if the model lists it', () => {
  const models = [null, testModel('openai/dall-e-2'), testModel('a/talker')];
  expect(models.map((model) => normalizeImageConfig(DEFAULT_IMAGE_CONFIG, model).aspectRatio)).toEqual([
    '1:1',
    '1:1',
    'auto',
  ]);
});
