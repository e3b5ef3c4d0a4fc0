import { mergeMarkdownFences } from './mergeMarkdownFences';

const fence = (label: string, code: string) => `\`\`\`${label}\n${code}\n\`\`\``;
const longer = (label: string, code: string) => `\`\`\`\`${label}\n${code}\n\`\`\`\``;

const readme = `# Tides\n\n${fence('bash', '# Install\nnpm i')}\n\n## Files\n\n${fence('', 'src/')}\n\nMIT`;
const tight = `## Use\n${fence('', 'tides')}\n\n**Output:**\n${fence('', 'High')}\n\n1. Go\n   ${fence('', 'go')}`;

test.each([
  ['a document that holds code', fence('markdown', readme), longer('markdown', readme)],
  [
    'one within a list',
    `1. So:\n   ${fence('md', fence('js', 'a()'))}`,
    `1. So:\n   ${longer('md', fence('js', 'a()'))}`,
  ],
  [
    'one whose code stands right below its headings and words',
    fence('markdown', tight),
    longer('markdown', tight),
  ],
  ['a prompt that shows what it wants', fence('', fence('json', '{}')), longer('', fence('json', '{}'))],
  ['one that is still being written', '```md\n# A\n```js\na()', '````md\n# A\n```js\na()'],
  ['two documents', `${fence('markdown', '- One')}\n\nOr:\n\n${fence('markdown', '- Two')}`, null],
  ['a document beside other files', `${fence('markdown', '# One')}\n${fence('', 'node_modules')}`, null],
  [
    'documents that end with a heading, and text right below',
    `${fence('markdown', '# One')}\nIs large.\n\n${fence('markdown', '## Two')}\nIsn't.`,
    null,
  ],
  ['longer fences', longer('md', readme), null],
  ['code that quotes a document', fence('python', fence('markdown', 'x')), null],
])('%s', (_, text, expected) =>
  expect(mergeMarkdownFences(`${text}\n\nEnd`)).toBe(`${expected ?? text}\n\nEnd`),
);
