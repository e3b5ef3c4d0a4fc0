/*
 * Checks with small sample models which category lists include a model, which single category
 * names it, and how token counts are shortened.
 */
import { testModel } from '@/testing/testModel';
import { filterByCategory, formatContextLength, getModelCategory, MODEL_CATEGORIES } from './catalogue';

// Lists and name can differ: a model with only `fal_image_model_id` is listed under chat and
// image, and one with only a speech provider is in no list but is still called chat.
test.each([
  [{}, ['chat'], 'chat'],
  [{ supports_image_generation: true, supports_video_generation: true }, ['image', 'video'], 'video'],
  [{ supports_audio_output: true }, ['audio'], 'audio'],
  [{ supports_audio_output: true, music_generation_provider: 'openrouter' }, ['music'], 'music'],
  [{ fal_image_model_id: 'x' }, ['chat', 'image'], 'image'],
  [{ audio_generation_provider: 'x' }, [], 'chat'],
])('%j is listed under %j and called %s', (fields, lists, name) => {
  const model = testModel('a/1', fields);
  expect(MODEL_CATEGORIES.filter((category) => filterByCategory([model], category).length)).toEqual(lists);
  expect(getModelCategory(model)).toBe(name);
});

test('token counts are shortened', () => {
  // 999_500 is below a million, so it rounds to 1000K. 1_150_000 is 11.5 tenths of a million,
  // which rounds to 12 and gives 1.2M.
  const counts = [null, 0, 999, 1499, 1500, 999_500, 1_048_576, 1_150_000, 1_250_000];
  expect(counts.map(formatContextLength)).toEqual([
    '',
    '',
    '999',
    '1K',
    '2K',
    '1000K',
    '1.0M',
    '1.2M',
    '1.3M',
  ]);
});
