import { unescapeMarkdownIfStringified } from './documentText';

test.each([
  [String.raw`# Plan\n\nPay \"$5\".\n- rope`, '# Plan\n\nPay "$5".\n- rope'],
  [String.raw`So $\neg a$, $\neg b$ and \(\nabla c\) hold.`],
  ['Write \\n\nor \\n\nor \\n'],
])('%j is shown as %j', (stored, shown = stored) =>
  expect(unescapeMarkdownIfStringified(stored)).toBe(shown),
);
