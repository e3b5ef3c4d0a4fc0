/*
 * Checks how the markers about sources are taken out of a reply's text and turned into numbered
 * citations. The tests build markers from JSON, pass the whole text to `parseCitations`, and
 * compare both what was found and the text that remains. The last test covers the address of a
 * website's icon.
 */
import { getFaviconUrl, parseCitations } from './citations';

const marker = (name: string, value: unknown) => `[${name}:${JSON.stringify(value)}]`;

test('sources are numbered by kind: web pages, documents, meetings', () => {
  const text = [
    marker('MEETING_CITATIONS', [{ content: 'x'.repeat(300), speakerName: 'Asha' }]),
    marker('RAG_CITATIONS', {
      citations: [{ documentName: 'A ] b', projectId: 'p', chunkIndex: 0 }, { link: 'https://b.example' }],
    }),
    'Answer [1]',
    marker('CITATIONS', [
      { url: 'https://www.a.example/x', name: 'Site "]]"', description: 'd' },
      'no object',
    ]),
    marker('CITATIONS', [{ id: 'own', url: 'https://a.www.example' }]),
    '[RAG_QUALITY:odd][RAG_QUALITY:weak]',
  ].join('');
  const { citations, cleanContent, ragQuality } = parseCitations(text);
  expect(cleanContent).toBe('Answer [1]');
  expect(ragQuality).toBe('weak');
  expect(citations).toMatchObject([
    { index: 1, id: 'cite-1', title: 'Site "]]"', snippet: 'd', domain: 'a.example' },
    { index: 2, id: 'cite-2', title: 'Source', url: '', domain: '' },
    { index: 3, id: 'own', domain: 'a.www.example' },
    { index: 4, id: 'rag-cite-1', title: 'A ] b', domain: 'Your Documents', projectId: 'p', chunkIndex: 0 },
    { index: 5, id: 'rag-cite-2', title: 'Document', domain: 'b.example', isDocument: undefined },
    { index: 6, id: '[1]', title: 'Meeting', url: '', snippet: 'x'.repeat(200), speakerName: 'Asha' },
  ]);
});

// The last column is the number of warnings. `[a]` has a matching bracket but makes `JSON.parse`
// throw, which gives one; `none` is never parsed. A marker without an end stays in the text.
test.each([
  ['a plain word as payload', '[CITATIONS:none]a', 'a', 0],
  ['a list that is no JSON', '[CITATIONS:[a]]a', 'a', 1],
  ['a marker without an end', 'a [CITATIONS:[{"url', 'a [CITATIONS:[{"url', 0],
  ['material from meetings', '[MEETING_TOPICS]\na\n[/MEETING_TOPICS]\n[MEETING_TRANSCRIPT]b', 'a', 0],
  [
    'what was given to the model',
    '[CONTEXT_SUMMARY:{"summary":"]"}][CONTEXT_DEBUG:x]a[MEETING_SEARCH:{"q":[{}]}]',
    'a',
    0,
  ],
])('%s', (_, text, cleanContent, warnings) => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  expect(parseCitations(text)).toMatchObject({ cleanContent, citations: [], ragQuality: null });
  expect(warn).toHaveBeenCalledTimes(warnings);
  // Otherwise the calls of this case could be counted in the next one.
  warn.mockRestore();
});

test('the last summary that isn’t empty counts', () => {
  const marker = (summary: string) =>
    `[CONTEXT_SUMMARY:${JSON.stringify({ summary, summarizedAt: 'then' })}]`;
  // The blank summary comes last but is skipped, so "b" wins over the earlier "a". All three
  // markers leave the text.
  expect(parseCitations(`${marker('a')}${marker('b')}${marker(' ')}Hi`)).toMatchObject({
    cleanContent: 'Hi',
    contextSummary: { summary: 'b', summarizedAt: 'then' },
  });
});

test('half a surrogate pair has an icon address too', () => {
  expect(getFaviconUrl('a\ud800.example')).toContain('domain=a.example&');
});
