/*
 * Checks how pieces of a transcript are joined, when a repeated text is collapsed, what the
 * caption shows and how turns are merged.
 */
import {
  collapseRepeatedSpokenTranscript,
  currentSpokenCaption,
  joinSpokenTranscript,
  type LiveTurn,
  normalizeLiveTurns,
} from './liveTurns';

// "piano" ends with the letters of "No", but not with the word, so both texts stay. A text of
// punctuation alone, like "…", gives way to the other.
test.each([
  ['Hello there.', 'hello there', 'Hello there.'],
  ['I want to', 'I want to go', 'I want to go'],
  ['I want to go', 'I want', 'I want to go'],
  ['I will go', 'go', 'I will go'],
  ['I play the piano.', 'No.', 'I play the piano. No.'],
  ['No', 'Nothing else', 'No Nothing else'],
  ['Nothing else', 'No', 'Nothing else No'],
  ['Hello', 'Hello, there', 'Hello, there'],
  ['…', 'Well', 'Well'],
  ['Well', '…', 'Well'],
  ['See you ', ' later', 'See you later'],
])('"%s" and "%s" join to "%s"', (first, second, joined) => {
  expect(joinSpokenTranscript(first, second)).toBe(joined);
});

// Only two equal halves collapse. Three sentences can't be halved, and "yes yes" has no end mark
// and so is a single sentence.
test.each([
  ['Hi there. How are you? Hi there. How are you?', 'Hi there. How are you?'],
  ['Okay.\nOkay.', 'Okay.'],
  ['Yes. Yes. Yes.', 'Yes. Yes. Yes.'],
  ['yes yes', 'yes yes'],
])('%j collapses to %j', (text, collapsed) => {
  expect(collapseRepeatedSpokenTranscript(text)).toBe(collapsed);
});

// The third text has 241 characters, so the limit of 240 cuts off the "a".
test.each([
  ['First line.\nSecond one! Third', 'Third'],
  ['One\nTwo\n ', 'Two'],
  [`a${'b'.repeat(240)}`, 'b'.repeat(240)],
  ['  ', null],
])('the caption of %j', (text, caption) => {
  expect(currentSpokenCaption(text)).toBe(caption);
});

test('successive turns of a speaker are merged and empty ones removed, without changing the input', () => {
  const lines = [
    ['user', 'Hi'],
    ['user', ''],
    ['model', 'Hello.'],
    ['user', ' '],
    ['model', 'Hello.'],
  ] as const;
  // The turns are frozen, so a write to the input would throw and fail the test.
  const turns = lines.map(
    ([role, transcript], at): LiveTurn =>
      Object.freeze({
        id: `${at}`,
        role,
        transcript,
        interimTranscript: '',
        isActive: at === 4,
        timestamp: at,
        durationMs: 10,
      }),
  );
  // The blank user turn 3 is removed before merging, so turns 2 and 4 meet. Their equal texts
  // become one, and their durations add up to 20.
  expect(normalizeLiveTurns(turns)).toMatchObject([
    { transcript: 'Hi', sourceTurnIds: ['0'] },
    { id: '2', transcript: 'Hello.', sourceTurnIds: ['2', '4'], durationMs: 20, isActive: true },
  ]);
});
