/*
 * Checks that markers vanish from a reply and the text around them stays, both when the text is
 * complete and when it arrives in pieces. Tables of examples fix the edge cases of the JSON reader
 * and of stripMarkers. Generated texts then compare the result with the plain parts they were
 * built from, with a slow reference implementation, and with the filter's output for other splits.
 * The last test limits the processor time for long texts.
 */
import fc from 'fast-check';
import { cpuTime } from '@/testing/cpuTime';
import { createMarkerFilter } from './markerFilter';
import { findJsonValueEnd, findMarkers, stripMarkers } from './markerScanner';

const NAMES = ['STATUS', 'CITATIONS'];

// Only brackets of the opening type count, so `{"a":[}` ends at 7 despite its open "[". In
// `["\\"]` the second backslash is itself escaped, so the quote after it closes the string and the
// end is 6.
test.each([
  ['[1,2] and more', 5],
  ['{}', 2],
  ['{"a":"]}\\"}"}]', 13],
  ['["\\\\"]', 6],
  ['{"a":[}', 7],
  ['[', null],
  ['["a]', null],
  ['a [1]', null],
  ['', null],
])('the JSON value at the start of %s ends at %s', (text, end) => {
  expect(findJsonValueEnd(text, 0)).toBe(end);
});

const longestName = 'N'.repeat(29);

// Where the expected text is null, the input must come back unchanged.
test.each([
  ['a plain payload ends at the first bracket', 'a[STATUS:x]y]', 'ay]'],
  ['the bracket after a JSON value can be missing', 'a[STATUS:{"x":1} b', 'a b'],
  ['… even at the end of the text', 'a[STATUS:[1]', 'a'],
  ['a payload with incomplete JSON ends at the first bracket', 'a[STATUS:{"x":[1] b [STATUS:[2]]c', 'a b c'],
  [
    'a marker without an end is text',
    'a[STATUS:{"x" [STATUS:{"x":1} b [STATUS:x',
    'a[STATUS:{"x"  b [STATUS:x',
  ],
  ['other names and links are text', '[PLAN:x] [status:x] [STATUS] [a](b) [1]', null],
  ['a name can have 29 characters', `[${longestName}:x]a`, 'a'],
  ['a longer name is text', `[${longestName}N:x]a`, null],
])('%s', (_, text, stripped) => {
  // The name with 30 characters is in the list too, so only the length limit in the pattern can
  // reject it.
  expect(stripMarkers(text, ['STATUS', longestName, `${longestName}N`])).toBe(stripped ?? text);
});

/**
 * A plain payload must not begin with "{" or "[", which would make it JSON, nor contain "]", which
 * would end it early.
 */
const payload = fc.oneof(
  fc.oneof(fc.object(), fc.array(fc.jsonValue())).map((value) => JSON.stringify(value)),
  fc.string({ unit: 'grapheme' }).filter((text) => !/^[[{]|]/.test(text)),
);
const marker = fc.record({ name: fc.constantFrom(...NAMES), payload });
/**
 * Some of these pieces look like the beginning of a marker, or like one whose name isn't in the
 * list.
 */
const plainText = fc.oneof(
  fc.string({ unit: 'grapheme' }),
  fc.constantFrom('[', ']', '{', '"', '[STATUS', '[STATUSES:x]', '[CITATIONS]\n'),
);

test('whatever a payload contains, the text around it is kept, in one piece or in many', () => {
  fc.assert(
    fc.property(fc.array(fc.tuple(plainText, marker)), fc.infiniteStream(fc.nat(9)), (parts, lengths) => {
      // The final "." puts text after the last marker, so reading past that marker's end would be
      // noticed.
      const text = `${parts.map(([plain, { name, payload }]) => `${plain}[${name}:${payload}]`).join('')}.`;
      const expected = `${parts.map(([plain]) => plain).join('')}.`;
      expect(findMarkers(text, NAMES)).toMatchObject(parts.map(([, marker]) => marker));
      expect(stripMarkers(text, NAMES)).toBe(expected);

      const filter = createMarkerFilter(NAMES);
      let shown = '';
      for (let position = 0; position < text.length; ) {
        // The length is 0 to 9, so some pieces are empty and leave the position where it is.
        const length = lengths.next().value;
        shown += filter(text.slice(position, position + length));
        position += length;
        // Text that was shown can't be taken back, so the output must be a beginning of the
        // expected text after every piece.
        expect(expected.startsWith(shown)).toBe(true);
      }
      expect(shown).toBe(expected);
    }),
  );
});

/**
 * Joined at random, these parts give nested openings, strings without an end and stray
 * backslashes.
 */
const hostileText = fc
  .array(fc.constantFrom('[STATUS:', '[STATUS:{', '[STATUS:["', '[', ']', '}', '"', '\\', '\\"', 'a'), {
    size: '+1',
  })
  .map((parts) => parts.join(''));

/** Does the same in the simplest way, however slow that is. */
function stripSlowly(text: string): string {
  const start = text.indexOf('[STATUS:');
  if (start === -1) return text;
  const payload = start + '[STATUS:'.length;
  const valueEnd = findJsonValueEnd(text, payload) ?? text.indexOf(']', payload);
  // In "[STATUS:{}]a" the payload starts at 8 and its value ends at 10, where a "]" follows, so
  // the end is 11 and "a" remains. Without any end, only the opening is passed, and it stays in
  // the text.
  const end = valueEnd === -1 ? payload : valueEnd + (text[valueEnd] === ']' ? 1 : 0);
  return text.slice(0, valueEnd === -1 ? payload : start) + stripSlowly(text.slice(end));
}

test('a malicious text loses its markers and nothing else', () => {
  fc.assert(
    fc.property(hostileText, (text) => {
      expect(stripMarkers(text, NAMES)).toBe(stripSlowly(text));
    }),
    { numRuns: 2000 },
  );
});

test('the result doesn’t depend on how a malicious text is split', () => {
  fc.assert(
    fc.property(hostileText, (text) => {
      const inPieces = createMarkerFilter(NAMES);
      // Neither side includes what its filter still holds back at the end, so the two outputs can
      // be compared directly.
      expect([...text].map(inPieces).join('')).toBe(createMarkerFilter(NAMES)(text));
    }),
    { numRuns: 2000 },
  );
});

test('time grows with the length of a text, not with its square', () => {
  // Half a million characters. Quadratic time would be minutes, and linear time is a fraction of a second.
  const LENGTH = 500_000;
  // An empty unit is excluded because the division by its length would give Infinity, which
  // `repeat` rejects.
  fc.assert(
    fc.property(hostileText, hostileText.filter(Boolean), (start, unit) => {
      const text = start + unit.repeat(LENGTH / unit.length);
      const filter = createMarkerFilter(NAMES);
      expect(cpuTime(() => stripMarkers(text, NAMES))).toBeLessThan(5000);
      expect(cpuTime(() => [...text].forEach(filter))).toBeLessThan(5000);
    }),
    {
      numRuns: 20,
      examples: ['[STATUS:{', '[STATUS:{]', '[STATUS:["\\"', '[STATUS:a'].map((unit) => ['', unit]),
    },
  );
});
