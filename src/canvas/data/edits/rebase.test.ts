/*
 * Checks how a suggested text, made from a base text, is combined with what the user has meanwhile
 * written. Fixed cases pin down status, code and `changeLine`; random edits then test that no line
 * is lost or revived. The last test covers signed links in whole documents.
 */
import fc from 'fast-check';
import { rebaseDocumentFrame, rebaseReviewSuggestion } from './rebase';

const text = (lines: string) => lines.replaceAll('/', '\n');

// `changeLine` counts from 0 in the resulting code: with "z" added on top, "X" lands at 3. It is
// null if nothing is left to apply.
test.each([
  ['a/b/c', 'a/B/c', 'a/b/c', 'current', 'a/B/c', 1],
  ['a/b/c', 'a/B/c', 'a/b/C', 'rebased', 'a/B/C', 1],
  ['a/b/c', 'a/B/c', 'a/X/c', 'conflict', 'a/X/c', null],
  ['a/b/c', 'a/B/c', 'a/B/C', 'already_applied', 'a/B/C', null],
  ['a/b/c/d', 'a/b/X/Y/d', 'z/a/b/c/d', 'rebased', 'z/a/b/X/Y/d', 3],
  ['a/b/c/d', 'a/X/c/d', 'a/b/Y/Z/d', 'rebased', 'a/X/Y/Z/d', 1],
  ['a/b', 'a/X/b', 'a/Y/b', 'conflict', 'a/Y/b', null],
])('%s, suggested as %s and meanwhile %s, is %s', (base, suggestion, current, status, code, changeLine) => {
  expect(rebaseReviewSuggestion(text(base), text(suggestion), text(current))).toEqual({
    status,
    code: text(code),
    changeLine,
  });
});

test('a rebase keeps the edits of both sides, or reports a conflict and keeps the user’s text', () => {
  // The repeated 'keep' leaves a line alone with a chance of 5 in 8 per side.
  const fate = fc.constantFrom('keep', 'keep', 'keep', 'keep', 'keep', 'drop', 'change', 'add');
  fc.assert(
    fc.property(fc.array(fc.tuple(fate, fate), { minLength: 1, maxLength: 6 }), (fates) => {
      // 'end' has no fate, so both sides keep it and no text becomes empty.
      const base = [...fates.map((_, line) => `base ${line}`), 'end'];
      const edited = (side: 0 | 1) =>
        base.flatMap((old, line) => {
          // Side and line number make each new line unique, so the sorted comparison can't confuse
          // two edits.
          const own = `side ${side} ${line}`;
          return { keep: [old], drop: [], change: [own], add: [old, own] }[fates[line]?.[side] ?? 'keep'];
        });
      const [theirs, ours] = [edited(0), edited(1)];
      const { status, code } = rebaseReviewSuggestion(base.join('\n'), theirs.join('\n'), ours.join('\n'));
      // A base line stays only if neither side removed it.
      const survives = (line: string) =>
        !base.includes(line) || (theirs.includes(line) && ours.includes(line));
      const expected = status === 'conflict' ? ours : [...new Set([...theirs, ...ours])].filter(survives);
      expect(code.split('\n').sort()).toEqual(expected.sort());
    }),
    { numRuns: 5000 },
  );
});

test('a link with a new signature doesn’t count as an edit, and keeps the new signature', () => {
  const link = (token: string) => `https://files.example/storage/v1/object/sign/a.png?token=${token}`;
  expect(rebaseDocumentFrame(`${link('1')}\na\nb`, `${link('2')}\nA\nb`, `${link('0')}\na\nB`)).toMatchObject(
    {
      status: 'rebased',
      code: `${link('2')}\nA\nB`,
    },
  );
});
