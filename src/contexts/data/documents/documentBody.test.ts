/*
 * Checks which body is chosen for a document's content, including the fallback to text for a link
 * that isn't http or https.
 */
import { chooseDocumentBody } from './documentBody';

test.each([
  [{ name: 'A.PDF', file_url: 'https://s.test/a' }, { kind: 'pdf' }],
  [{ file_type: 'pdf', file_url: 'file:///etc/hosts', original_content: 'a' }, { kind: 'text' }],
  [
    { file_type: 'word', grid_html: '<table>' },
    { kind: 'html', html: '<table>' },
  ],
  [{ file_type: 'text', original_content: '# One' }, { isMarkdown: false }],
  [{ file_type: 'text', original_content: '# One\n- two' }, { isMarkdown: true }],
  [{ original_content: ' ', processing_status: 'failed' }, { reason: 'preview.notReady' }],
  [{ processing_status: 'completed' }, { reason: 'preview.noText' }],
])('%j is shown as %j', (content, body) => {
  // Compares only the listed fields, so a row names just what matters to its case.
  expect(chooseDocumentBody(content)).toMatchObject(body);
});
