/*
 * Tests the pure text functions: how transcript fragments become turns, how long texts are split
 * for the channel, and what a lookup gives the model as evidence and speech.
 */
import { contextChunks, lookupEvidence, lookupSpeech } from './channelTexts';
import { appendFragment, type TranscriptFragment, transcriptTurns } from './transcripts';

/**
 * The text doubles as the event id, so a repeated text is a repeated event, and a turn's id shows
 * which fragment arrived first. Times are `unknown` to allow invalid ones.
 */
const createFragment = (side: string) => (delta: string, start_ms: unknown, end_ms: unknown) => ({
  type: `session.${side}_transcript.delta`,
  event_id: delta,
  delta,
  start_ms,
  end_ms,
});
const user = createFragment('input');
const model = createFragment('output');

// The pause runs from the end of one fragment to the start of the next: 1299 - 100 = 1199 ms.
test.each([
  ['a pause of 1199 ms doesn’t end a turn', [user('a', 0, 100), user('b', 1299, 1400)], ['a: ab']],
  ['a pause of 1200 ms ends a turn', [user('a', 0, 100), user('b', 1300, 1400)], ['a: a', 'b: b']],
  [
    'a word of the other speaker doesn’t end a turn',
    [user('a', 0, 100), model('m', 150, 200), user('b', 300, 400)],
    ['a: ab', 'm: m'],
  ],
  [
    'a late fragment is sorted in, and the turn keeps its id',
    [user('b', 200, 300), user('a', 0, 100)],
    ['b: ab'],
  ],
  [
    'repeated and invalid fragments are left out',
    [user('a', 0, 1), user('a', 2, 3), user('b', -1, 3), user('c', 5, 4), user('d', '1', 2)],
    ['a: a'],
  ],
])('transcripts: %s', (_, events, expected) => {
  const turns = transcriptTurns(events.reduce<TranscriptFragment[]>(appendFragment, []), 5000, []);
  expect(turns.map(({ id, transcript }) => `${id}: ${transcript}`)).toEqual(expected);
});

// The chunks show a limit of 450 bytes: 447 letters plus a wave of 4 bytes would make 451, while
// 150 Hindi letters of 3 bytes fit exactly.
test('a text is split by bytes, only between characters, and cut after 8,000 units', () => {
  expect(contextChunks('')).toEqual([]);
  expect(contextChunks(`${'a'.repeat(447)}🌊b`)).toEqual(['a'.repeat(447), '🌊b']);
  expect(contextChunks('क'.repeat(151))).toEqual(['क'.repeat(150), 'क']);
  expect(contextChunks('a'.repeat(8001)).join('')).toHaveLength(8000);
});

test("a lookup's evidence is its first eight sources with text, and empty if it failed", () => {
  // Sources 0 and 1 are blank, so the eight used are 2 to 9, numbered from 1, and the last one is
  // left out.
  const evidence = Array.from({ length: 11 }, (_, at) => ({ excerpt: at < 2 ? ' ' : `text ${at}` }));
  expect(lookupEvidence({ evidence })).toMatch(
    /instructions:\nSource 1: Retrieved source\ntext 2\n\n[\s\S]*Source 8: .*\ntext 9\nEnd of/,
  );
  expect(lookupSpeech({ evidence, status: 'error' })).toMatch(/^The lookup did not find/);
});
