/*
 * Checks how attachments are classified, labelled, named for saving and given fresh links. Most
 * tests are tables in which one row is one case, so a new file type usually needs just another
 * row.
 */
import {
  attachmentDocumentHandoff,
  attachmentIsPdf,
  attachmentIsProjectArchive,
  attachmentIsSpreadsheet,
  attachmentSuggestsCanvasRecover,
  attachmentTypeLabel,
  isResignablePdfUrl,
  resolvePdfDownloadUrl,
  safeDownloadFilename,
} from './attachmentKinds';

/**
 * Joins every kind that matches, in a fixed order with the handoff's extension last. A row
 * therefore also proves which kinds don't match: "sheet .csv" rules out the canvas.
 */
const kindsOf = (name: string, mimeType = '', type = 'file') => {
  const attachment = { type, name, mimeType };
  return [
    attachmentIsPdf(attachment) && 'pdf',
    attachmentIsProjectArchive(attachment) && 'archive',
    attachmentIsSpreadsheet(attachment) && 'sheet',
    attachmentSuggestsCanvasRecover(attachment) && 'canvas',
    attachmentDocumentHandoff(attachment)?.extension,
  ]
    .filter(Boolean)
    .join(' ');
};

// A PDF counts even with the type "image", but an archive with the type "audio" doesn't.
// "boats.csv" with the Excel MIME type is still handed over as .csv, while "boats" with the same
// type becomes .xls.
test.each([
  ['Guide.PDF', '', 'file', 'pdf canvas'],
  ['guide.pdf', '', 'image', 'pdf canvas'],
  ['guide.pdfx', '', 'file', ''],
  ['all', 'application/x-zip-compressed', 'file', 'archive canvas'],
  ['all.zip', '', 'audio', ''],
  ['boats.xls', '', 'file', 'sheet canvas .xls'],
  ['boats', 'application/vnd.ms-excel', 'file', 'sheet .xls'],
  [
    'boats',
    'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
    'file',
    'sheet canvas .xlsx',
  ],
  ['boats.csv', 'text/csv', 'file', 'sheet .csv'],
  ['boats.csv', 'application/vnd.ms-excel', 'file', 'sheet .csv'],
  ['letter.doc', '', 'file', 'canvas .doc'],
  [
    'talk',
    'application/vnd.openxmlformats-officedocument.presentationml.presentation',
    'file',
    'canvas .pptx',
  ],
  ['notes.txt', 'text/plain', 'file', ''],
])('%s (%s, %s) is: %s', (name, mimeType, type, kinds) => {
  expect(kindsOf(name, mimeType, type)).toBe(kinds);
});

// In "a.b c" the part after the dot has a space and is no extension, so the MIME type decides,
// without its charset.
test.each([
  ['notes.markdown', '', 'MARKDOWN'],
  ['pdf', '', 'FILE'],
  ['a.b c', 'application/pdf; charset=x', 'PDF'],
  ['a', 'application/vnd.ms-powerpoint', 'PPT'],
  ['a', 'image/png', 'PNG'],
  ['a', 'audio/x-wav', 'FILE'],
  ['a', 'application/octet-stream', 'FILE'],
  ['a', 'png', 'FILE'],
])('%s (%s) is labelled %s', (name, mimeType, label) => {
  expect(attachmentTypeLabel({ type: 'file', name, mimeType })).toBe(label);
});

// The 90 letters are cut to 80 before the ending is added, so a long name keeps its extension.
test.each([
  ['Quarterly report (Q3).PDF', 'Quarterly_report_Q3_.PDF'],
  ['   ', 'document.pdf'],
  ['___', 'document.pdf'],
  ['Résumé final', 'Résumé_final.pdf'],
  ['报告.docx', '报告.docx'],
  ['Отчёт.pdf', 'Отчёт.pdf'],
  ['../etc/passwd', '.._etc_passwd.pdf'],
  ['x.tar.gz', 'x.tar.gz'],
  ['नमूना.pdf', 'नमूना.pdf'],
  [`${'a'.repeat(90)}.docx`, `${'a'.repeat(80)}.docx`],
])('“%s” is saved as %s', (name, saved) => {
  expect(safeDownloadFilename(name)).toBe(saved);
});

test('a stored document is downloaded with a fresh link if possible', async () => {
  const stored = 'https://s.test/storage/v1/object/sign/chat-attachments/a.pdf';
  expect(isResignablePdfUrl(stored.replace('sign/', ''))).toBe(true);
  expect(isResignablePdfUrl(stored.replace('chat-attachments', 'generated-images'))).toBe(false);

  const resign = jest.fn(async () => 'fresh' as string | null);
  const request = { url: stored, chatId: 'c1', accessToken: 'token', resign };
  expect(await resolvePdfDownloadUrl(request)).toBe('fresh');
  resign.mockResolvedValue(null);
  expect(await resolvePdfDownloadUrl(request)).toBe(stored);
  // Forgets the earlier calls but keeps the null result, so the last check shows that nothing is
  // requested without a token.
  resign.mockClear();
  expect(await resolvePdfDownloadUrl({ ...request, accessToken: null })).toBe(stored);
  expect(resign).not.toHaveBeenCalled();
});

// Plain objects inherit these names, so indexing the label table directly would find something
// that isn't a label.
test.each(['__proto__', 'constructor'])('the type %s gets the general label', (mimeType) => {
  expect(attachmentTypeLabel({ type: 'file', mimeType })).toBe('FILE');
});
