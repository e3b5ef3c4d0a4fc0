/*
 * Checks when `unescapeMarkdownIfStringified` repairs a text, and when `linkTarget` adds a scheme.
 */
import { linkTarget, unescapeMarkdownIfStringified } from './documentText';

// A row with a single text expects it back unchanged. The last has three escaped breaks but two
// real ones: 3 is less than 2 * 2.
test.each([
  [String.raw`# Plan\n\nPay \"$5\".\n- rope`, '# Plan\n\nPay "$5".\n- rope'],
  [String.raw`So $\neg a$, $\neg b$ and \(\nabla c\) hold.`],
  ['Write \\n\nor \\n\nor \\n'],
])('%j is shown as %j', (stored, shown = stored) =>
  expect(unescapeMarkdownIfStringified(stored)).toBe(shown),
);

test.each([
  ['a.example', 'https://a.example'],
  ['a.example/@ann', 'https://a.example/@ann'],
  ['ann@a.example', 'mailto:ann@a.example'],
  ['mailto:ann@a.example'],
  ['http://a.example'],
])('a link typed as %j leads to %j', (typed, target = typed) => expect(linkTarget(typed)).toBe(target));
