/*
 * Checks which fences mergeMarkdownFences lengthens, by comparing the whole text it returns. The
 * helpers build the same block with three or four backticks, so an expected result differs from
 * its input only in the outer fences. Inner fences keep their length.
 */
import { mergeMarkdownFences } from './mergeMarkdownFences';

const fence = (label: string, code: string) => `\`\`\`${label}\n${code}\n\`\`\``;
const longer = (label: string, code: string) => `\`\`\`\`${label}\n${code}\n\`\`\`\``;

/**
 * The "# Install" within the code looks like a heading, but must not count as one.
 */
const readme = `# Tides\n\n${fence('bash', '# Install\nnpm i')}\n\n## Files\n\n${fence('', 'src/')}\n\nMIT`;
/**
 * Unlike in the text above, code follows its heading or label without an empty line, and one block
 * begins within a list item.
 */
const tight = `## Use\n${fence('', 'tides')}\n\n**Output:**\n${fence('', 'High')}\n\n1. Go\n   ${fence('', 'go')}`;

// Null in the last column means that the text comes back unchanged. Each text gets "End" after it,
// which shows that what follows the last fence is kept; in the unfinished document, it falls
// within the open code.
test.each([
  ['a document that contains code gets longer fences', fence('markdown', readme), longer('markdown', readme)],
  [
    '… even within a list',
    `1. So:\n   ${fence('md', fence('js', 'a()'))}`,
    `1. So:\n   ${longer('md', fence('js', 'a()'))}`,
  ],
  [
    '… even if its code is directly below headings and text',
    fence('markdown', tight),
    longer('markdown', tight),
  ],
  [
    'a prompt that contains an example gets longer fences',
    fence('', fence('json', '{}')),
    longer('', fence('json', '{}')),
  ],
  [
    'a document that is still being written gets longer fences',
    '```md\n# A\n```js\na()',
    '````md\n# A\n```js\na()',
  ],
  [
    'two documents stay unchanged',
    `${fence('markdown', '- One')}\n\nOr:\n\n${fence('markdown', '- Two')}`,
    null,
  ],
  [
    'a document next to another file stays unchanged',
    `${fence('markdown', '# One')}\n${fence('', 'node_modules')}`,
    null,
  ],
  [
    'documents that end with a heading, with text directly after them, stay unchanged',
    `${fence('markdown', '# One')}\nIs large.\n\n${fence('markdown', '## Two')}\nIsn't.`,
    null,
  ],
  ['fences that are long enough stay unchanged', longer('md', readme), null],
  ['code that contains a document stays unchanged', fence('python', fence('markdown', 'x')), null],
])('%s', (_, text, expected) =>
  expect(mergeMarkdownFences(`${text}\n\nEnd`)).toBe(`${expected ?? text}\n\nEnd`),
);
