/*
 * Checks that the fenced pieces of a document are joined into one block, and that texts without
 * several such pieces come back unchanged. The cases build their blocks with `fence` or `outer`
 * and pass them through the real merge.
 */
import { extractMarkdownFencedCodeBlocks } from './fencedCodeBlocks';
import { mergeMarkdownFences } from './mergeMarkdownFences';

const fence = (label: string, code: string) => `\`\`\`${label}\n${code}\n\`\`\``;

test('pieces of a document become one, where the first stood', () => {
  const text = `Intro\n${fence('markdown', '# One')}\nBetween\n${fence('md', 'Two')}\n${fence('', 'Plain words.')}\nEnd`;
  expect(mergeMarkdownFences(text)).toBe(
    `Intro\n${fence('markdown', '# One\n\nTwo\n\nPlain words.')}\nBetween\nEnd`,
  );
});

test('code within a document stays within it', () => {
  const parts = [`# One\n${fence('js', 'a()')}`, '# Two'];
  const outer = (code: string) => `\`\`\`\`md\n${code}\n\`\`\`\``;
  const [block, ...others] = extractMarkdownFencedCodeBlocks(
    mergeMarkdownFences(parts.map(outer).join('\n')),
  );
  // The longest run of backticks in the joined text has three, so its new fence gets four, and the
  // lines of the `js` block can't close it.
  expect(block?.code).toBe(parts.join('\n\n'));
  expect(others).toEqual([]);
});

test.each([
  ['one document', fence('markdown', '# One')],
  ['a document beside code', `${fence('markdown', '# One')}\n${fence('', 'const a = 1;')}`],
  ['commands with comments', `${fence('bash', '# Install\nnpm i')}\n${fence('bash', '# Start\nnpm start')}`],
  ['sentences without a document', `${fence('', 'Plain words.')}\n${fence('', 'More words.')}`],
])('%s stays as it is', (_, text) => {
  expect(mergeMarkdownFences(text)).toBe(text);
});
