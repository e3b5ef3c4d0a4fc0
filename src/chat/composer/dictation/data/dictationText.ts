export type DictationText = {
  /** All that is final. */
  transcript: string;
  /** What is shown of the pending guess. */
  interim: string;
  lastGuess: string;
};

export const EMPTY_DICTATION_TEXT: DictationText = { transcript: '', interim: '', lastGuess: '' };

const wordsOf = (text: string) => text.split(/\s+/).filter(Boolean);

/** Chinese, Japanese, Thai and their neighbours put no blanks between words: there each sign counts as one. */
const SIGN = '[\\u0e00-\\u0eff\\u1000-\\u109f\\u1780-\\u17ff\\u3005-\\u30ff\\u3400-\\u9fff]';
const COUNTED_WORD = new RegExp(`${SIGN}[^\\s\\p{L}\\p{N}]*|(?:(?!${SIGN})\\S)+`, 'gu');

const startsOfWords = (text: string) => [...text.matchAll(COUNTED_WORD)].map(({ index }) => index);
export const countWords = (text: string) => startsOfWords(text).length;

/** "hello wor" and "hello world how" agree on "hello". Showing no more keeps the field from flickering. */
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

/** Whether all letters of a text are still there, in their order: then something was at most added. */
function holds(text: string, letters: string) {
  let found = 0;
  for (let at = 0; at < text.length && found < letters.length; at++) if (text[at] === letters[found]) found++;
  return found === letters.length;
}

/**
 * Writes one dictation into an input in which the user may type meanwhile. After an edit the input stands as
 * it is, and only the words that weren't in it yet are added.
 */
export function createDictationMerge(initialInput: string) {
  let base = initialInput.trim();
  let written: string | null = null;
  let wordsInBase = 0;
  let wordsWritten = 0;

  const differs = (input: string) => wordsOf(input).join(' ') !== wordsOf(written ?? base).join(' ');

  return {
    /** The user has taken out something that the dictation wrote. */
    wasCorrected: (input: string) => !holds(input, (written ?? base).slice(base.length)),

    /** The input's new text, given all that has been dictated so far. */
    into(input: string, dictated: string) {
      if (differs(input)) {
        base = input.trim();
        wordsInBase = wordsWritten;
      }
      const starts = startsOfWords(dictated);
      wordsWritten = Math.max(starts.length, wordsInBase);
      written = mergeDictationText(base, dictated.slice(starts[wordsInBase] ?? dictated.length));
      return written;
    },
  };
}
