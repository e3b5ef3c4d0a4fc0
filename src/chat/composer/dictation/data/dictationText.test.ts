import {
  createDictationMerge,
  dictationFieldText,
  EMPTY_DICTATION_TEXT,
  nextDictationText,
} from './dictationText';

test('only words on which two guesses agree are shown', () => {
  const steps = [
    ['partial', 'hello', ''],
    ['partial', 'hello wor', 'hello'],
    ['partial', 'hello world how', 'hello'],
    ['committed', ' Hello world. ', 'Hello world.'],
    ['partial', 'how', 'Hello world.'],
    ['partial', 'how are you', 'Hello world. how'],
    ['partial', 'How are you', 'Hello world.'],
    ['committed', ' ', 'Hello world.'],
  ] as const;
  let state = EMPTY_DICTATION_TEXT;
  const shown = steps.map(([kind, text]) => {
    state = nextDictationText(state, { kind, text });
    return dictationFieldText(state);
  });
  expect(shown).toEqual(steps.map(([, , expected]) => expected));
});

test('an untouched input follows the corrections of the dictation', () => {
  const merge = createDictationMerge(' Note: ');
  const first = merge.into(' Note: ', 'by the');
  expect([first, merge.into(first, 'Buy the bread.')]).toEqual(['Note: by the', 'Note: Buy the bread.']);
});

test('only who takes out what was dictated corrects it', () => {
  const merge = createDictationMerge('Note:');
  expect(merge.wasCorrected('')).toBe(false);
  merge.into('Note:', 'buy two');
  const inputs = ['Notes: buy two, please', 'Note: buy exactly two', 'Note: buy', 'Note: sell two', ''];
  expect(inputs.map(merge.wasCorrected)).toEqual([false, false, true, true, true]);
});

test('what is typed during a dictation stays, and no word comes twice', () => {
  const merge = createDictationMerge('');
  const typed = `${merge.into('', 'buy two')} (big)`;

  const shrunk = merge.into(typed, 'buy');
  expect(shrunk).toBe('buy two (big)');
  expect(merge.into(shrunk, 'Buy two loaves.')).toBe('buy two (big) loaves.');

  const japanese = createDictationMerge('');
  const noted = `${japanese.into('', '今日は')}（メモ）`;
  expect(japanese.into(noted, '今日はいい天気です。')).toBe('今日は（メモ） いい天気です。');
});
