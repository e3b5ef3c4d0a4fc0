/*
 * Checks the two steps from provider messages to the input field: `nextDictationText` folds
 * guesses and final texts into one state, and `createDictationMerge` puts the resulting text into
 * an input that the user may be editing.
 */
import {
  createDictationMerge,
  dictationFieldText,
  EMPTY_DICTATION_TEXT,
  nextDictationText,
} from './dictationText';

// Each step has a kind, a text and the field's expected content. Words are compared exactly, so
// 'How are you' after 'how are you' agrees on nothing and hides the guess.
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

test('if the input wasn’t edited, later corrections of the dictation are applied', () => {
  const merge = createDictationMerge(' Note: ');
  const first = merge.merge(' Note: ', 'by the');
  expect([first, merge.merge(first, 'Buy the bread.')]).toEqual(['Note: by the', 'Note: Buy the bread.']);
});

test('text typed during a dictation stays, and no word is added twice', () => {
  const merge = createDictationMerge('');
  const typed = `${merge.merge('', 'buy two')} (big)`;

  // The edit fixed two dictated words in the input. A shorter dictation removes neither, and 'Buy
  // two loaves.' adds only its third word.
  const shrunk = merge.merge(typed, 'buy');
  expect(shrunk).toBe('buy two (big)');
  expect(merge.merge(shrunk, 'Buy two loaves.')).toBe('buy two (big) loaves.');

  const list = createDictationMerge('To buy:\n');
  const first = `${list.merge('To buy:\n', 'eggs')}\n`;
  const second = `${list.merge(first, 'eggs milk')}\n`;
  expect(list.merge(second, 'eggs milk')).toBe('To buy:\neggs\nmilk\n');

  // Each of these characters counts as a word, so three are skipped after the edit.
  const japanese = createDictationMerge('');
  const noted = `${japanese.merge('', '今日は')}（メモ）`;
  expect(japanese.merge(noted, '今日はいい天気です。')).toBe('今日は（メモ） いい天気です。');
});
