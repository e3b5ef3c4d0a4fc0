/** While the user speaks, the provider guesses the latest words several times before they are final. */
export type DictationText = {
  /** All final text. */
  transcript: string;
  /** The part of the latest guess that is shown. */
  interim: string;
  lastGuess: string;
};

export const EMPTY_DICTATION_TEXT: DictationText = { transcript: '', interim: '', lastGuess: '' };

const wordsOf = (text: string) => text.split(/\s+/).filter(Boolean);

/**
 * Chinese, Japanese, Thai and related scripts have no spaces, so each character counts as a word, with its punctuation:
 * "你好 world" has three.
 */
const UNSPACED_CHARACTER = '[\\u0e00-\\u0eff\\u1000-\\u109f\\u1780-\\u17ff\\u3005-\\u30ff\\u3400-\\u9fff]';
const COUNTED_WORD = new RegExp(
  `${UNSPACED_CHARACTER}[^\\s\\p{L}\\p{N}]*|(?:(?!${UNSPACED_CHARACTER})\\S)+`,
  'gu',
);

const wordStarts = (text: string) => [...text.matchAll(COUNTED_WORD)].map(({ index }) => index);
export const countWords = (text: string) => wordStarts(text).length;

/**
 * Returns the words on which two guesses agree, as the rest would flicker: "hello" for "hello wor" and "hello world
 * how".
 */
function agreedPrefix(previous: string, newer: string) {
  const before = wordsOf(previous);
  const words = wordsOf(newer);
  const difference = words.findIndex((word, index) => word !== before[index]);
  return (difference < 0 ? words : words.slice(0, difference)).join(' ');
}

export function mergeDictationText(base: string, dictated: string) {
  return dictated.trim() ? `${base} ${dictated.trim()}`.trim() : base;
}

export const nextDictationText = (
  state: DictationText,
  { kind, text }: { kind: 'partial' | 'committed'; text: string },
): DictationText =>
  kind === 'partial'
    ? { ...state, interim: agreedPrefix(state.lastGuess, text), lastGuess: text }
    : { ...EMPTY_DICTATION_TEXT, transcript: mergeDictationText(state.transcript, text) };

export const dictationFieldText = ({ transcript, interim }: DictationText) =>
  mergeDictationText(transcript, interim);

/** Trims the text, but keeps line breaks at its end: the user may want the next words on a new line. */
const trimInput = (text: string) => text.trimStart().replace(/[^\S\n]+$/, '');
const countLines = (text: string) => trimInput(text).split('\n').length;

/**
 * Merges a dictation into an input in which the user may be typing. After an edit, only new words are added: "one two"
 * was changed to "one 2", so "one two three" becomes "one 2 three".
 */
export function createDictationMerge(initialInput: string) {
  // The input's text before the dictation, or after the user's last edit.
  let base = trimInput(initialInput);
  // The text that the last merge returned.
  let written: string | null = null;
  // How many dictated words were merged before the user's last edit. They aren't added again.
  let wordsInBase = 0;
  let wordsWritten = 0;

  function wasEdited(input: string) {
    const before = written ?? base;
    return wordsOf(input).join(' ') !== wordsOf(before).join(' ') || countLines(input) !== countLines(before);
  }

  return {
    /** Returns the input's new text. `dictated` is the whole dictation so far. */
    merge(input: string, dictated: string) {
      if (wasEdited(input)) {
        base = trimInput(input);
        wordsInBase = wordsWritten;
      }
      const starts = wordStarts(dictated);
      wordsWritten = Math.max(starts.length, wordsInBase);
      const added = dictated.slice(starts[wordsInBase] ?? dictated.length);
      written = base.endsWith('\n') ? base + added.trim() : mergeDictationText(base, added);
      return written;
    },
  };
}
