/*
 * Checks how transcript lines are grouped into turns, how a quote is traced to its line, and which
 * colours speakers get. Short tuples are expanded to full segments, and `outline` reduces the
 * resulting turns to strings, so a whole grouping can be compared at a glance.
 */
import type { TranscriptSegment } from './transcript';
import { buildTurns, findCitedSegment, getSpeakerColor } from './turns';

/** Each line has a speaker and a start time, and lasts five seconds. */
const transcript = (...lines: [string, number | null][]) =>
  lines.map(
    ([speaker_key, start_time], index): TranscriptSegment => ({
      id: String(index),
      segment_index: index,
      speaker_key,
      speaker_name: speaker_key,
      speaker_display_name: null,
      content: `Line ${index}`,
      start_time,
      end_time: start_time && start_time + 5,
    }),
  );

/** "A 0,1 @10" means speaker A (or "-" if not shown), lines 0 and 1, at 10 s. */
const outline = (turns: ReturnType<typeof buildTurns>) =>
  turns.map(
    ({ showSpeaker, speakerKey, lines, startTime }) =>
      `${showSpeaker ? speakerKey : '-'} ${lines.map(({ id }) => id)} @${startTime}`,
  );

// Pauses run from the end of a line to the start of the next: 60 - 15 = 45 still joins, 111 - 65 =
// 46 doesn't. In the last case, the start time 0 is kept because the other line has a real time,
// although the search hides that line.
test.each([
  [
    '45 s between two lines, then 46',
    transcript(['A', 10], ['A', 60], ['A', 111]),
    '',
    null,
    ['A 0,1 @10', '- 2 @111'],
  ],
  ['a line without a time', transcript(['A', 10], ['A', null], ['A', 900]), '', null, ['A 0,1,2 @10']],
  ['no real times', transcript(['A', 0], ['B', 0]), '', null, ['A 0 @null', 'B 1 @null']],
  ['another speaker filtered out', transcript(['A', 1], ['B', 2], ['A', 3]), '', 'A', ['A 0 @1', '- 2 @3']],
  ['a search', transcript(['A', 0], ['A', 2]), ' LINE 0 ', null, ['A 0 @0']],
])('turns: %s', (_, segments, search, speaker, turns) => {
  expect(outline(buildTurns(segments, search, speaker))).toEqual(turns);
});

test('a cited line in the middle of a speech begins a turn, with its own time', () => {
  const speech = transcript(['A', 10], ['A', 20], ['A', 30]);
  expect(outline(buildTurns(speech, '', null, 1))).toEqual(['A 0 @10', '- 1,2 @20']);
});

test.each([
  ['part of a line', 'PILES  are\nworse', 1],
  ['several lines with their speakers', 'A: Yes. B: Four piles are worse than we thought. A: Then clo', 1],
  ['a short line and one that is cut off', 'Yes. In January, the small boat goes first, at eight', 3],
  ['a cut line with its speaker', 'A: In January, the small boat goes first, at eight', 3],
  ['other words', 'Nothing of the kind', undefined],
  ['nothing', ' ', undefined],
])('a quote of %s', (_, quote, index) => {
  const said = [
    'Yes.',
    'Four piles are worse than we thought.',
    'Then close the pier.',
    'In January, the small boat goes first, at eight o’clock.',
  ];
  const segments = transcript(['A', 1], ['B', 9], ['A', 20], ['A', 30]).map((line, index) => ({
    ...line,
    content: said[index] ?? '',
  }));
  expect(findCitedSegment(segments, { quote })).toBe(index);
});

test('a speaker has the same colour as on other devices', () => {
  // "abc" hashes to 96354, and 96354 % 8 = 2 picks the third colour. "transcript" reaches
  // 2565207990, beyond 32 signed bits, with remainder 6. Cut to 32 bits, it would give 2 and so
  // another colour.
  expect(['abc', 'transcript', ''].map(getSpeakerColor)).toEqual(['#22c55e', '#14b8a6', '#6366f1']);
});
