/*
 * Checks how a file's name and type lead to its size limit, and how an upload failure leads to the
 * title and message of an alert. The failures are mostly plain texts, because the alert is chosen
 * by their wording, by a status number in them or by the limit they name. Texts made by
 * `uploadTooLargeMessage` are passed on to `getUploadErrorAlert`, so the wording of the one must
 * stay readable for the other.
 */
import { loadLanguage } from '@/i18n/languages/languagePacks';
import { UploadAttachmentError } from './UploadAttachmentError';
import { getUploadErrorAlert } from './uploadErrorAlert';
import { getUploadLimit, uploadTooLargeMessage } from './uploadLimits';

const MB = 1024 * 1024;

// A specific type wins over the extension, so `a.pdf` sent as `image/png` is an image. The
// extension decides if the type is missing or general. Capitals make no difference in either.
test.each<[name: string | undefined, type: string | undefined, maxMb: number, label: string]>([
  ['a.pdf', 'image/png', 20, 'image'],
  ['IMG_1.HEIC', undefined, 20, 'image'],
  ['a.PDF', undefined, 100, 'PDF'],
  ['letter', 'Application/PDF', 100, 'PDF'],
  ['a.docm', 'application/octet-stream', 50, 'Word (.docx)'],
  ['a.doc', undefined, 30, 'legacy Word (.doc)'],
  ['a.b.xls', undefined, 30, 'legacy Excel (.xls)'],
  ['csv', undefined, 200, 'CSV'],
  ['a.txt', 'text/csv', 200, 'CSV'],
  ['notes', 'text/markdown', 100, 'text'],
  ['a.yml', undefined, 100, 'text'],
  ['notes', undefined, 200, 'file'],
  ['a.xlsx', undefined, 200, 'file'],
  [undefined, undefined, 200, 'file'],
])('the limit of %s (%s) is %d MB for a %s', (name, type, maxMb, label) => {
  expect(getUploadLimit(name, type, 200 * MB)).toEqual({ maxBytes: maxMb * MB, label });
});

/**
 * The two invisible characters isolate the name, so that a name written from right to left doesn't
 * reorder the sentence around it.
 */
const isolated = (name: string) => ` (\u2068${name}\u2069)`;
const tooLarge = (maximum: number | string, file = '') => [
  'File too large',
  `Files can be up to ${maximum} MB${file}. Try compressing or trimming it first.`,
];

test('for a file over the limit, the alert names the limit and the file', () => {
  const message = uploadTooLargeMessage(getUploadLimit('sea.png', 'image/png'), 23.8 * MB);
  expect(message).toBe(
    'This image is too large (23.8MB). Maximum size is 20MB. Please upload a smaller file or split it.',
  );
  // The limit of 20 is read from the message, and the name comes from the error, without its outer
  // spaces.
  const alert = getUploadErrorAlert(new UploadAttachmentError(message, ' sea.png '));
  expect(Object.values(alert)).toEqual(tooLarge(20, isolated('sea.png')));
});

// A limit is read after "maximum" or "max", but not after "limited to", where 100 MB is shown
// instead. Without a number, the name decides: `a.docx` gives 50. A status counts only as a whole
// number, so 5031 isn't taken for 503.
test.each<[failure: unknown, fileName: string | undefined, alert: string[]]>([
  ['Not authenticated', undefined, ['Sign-in expired', 'Please sign in again to upload files.']],
  [uploadTooLargeMessage(getUploadLimit('a.pdf'), 401.5 * MB), undefined, tooLarge(100)],
  ['Storage upload failed (429)', undefined, ['Too many uploads', 'Wait a few seconds and try again.']],
  [
    { error: 'Text recognition (OCR): the file must be under 20 MB' },
    undefined,
    ['Scanned PDF is too large'],
  ],
  ['Too large or complex to read', undefined, ['File is too complex']],
  ['We couldn’t read the text.', undefined, ["Couldn't read this file"]],
  ['This SVG is too large: 3MB', '', ['SVG too large', 'SVGs must be under 2 MB.']],
  ['Payload too large', 'a.docx', tooLarge(50, isolated('a.docx'))],
  ['Too large. The MAXIMUM size is 2.5 MB', undefined, tooLarge('2.5')],
  ['File exceeds max 8mb', undefined, tooLarge(8)],
  ['The upload is limited to 8 MB', undefined, tooLarge(100)],
  ['Not a valid SVG', undefined, ["SVG couldn't be read"]],
  ['Upload succeeded without a file URL', undefined, ['Upload incomplete']],
  [new TypeError('Network request failed'), undefined, ['No connection']],
  ['TypeError', undefined, ['No connection']],
  ['TypeError: x is undefined', undefined, ['Upload failed', expect.stringContaining('restart the app')]],
  ['Answered 503', undefined, ['Upload failed', expect.stringContaining('on our end')]],
  ['Answered 5031', undefined, ['Upload failed', expect.stringContaining('restart the app')]],
  [undefined, undefined, ['Upload failed', expect.stringContaining('restart the app')]],
])('the error %j of the file %s shows the alert %j', (failure, fileName, alert) => {
  // Compares only as many values as the row has, so a row may give the title alone. This relies on
  // the title being the alert's first property.
  expect(Object.values(getUploadErrorAlert(failure, fileName)).slice(0, alert.length)).toEqual(alert);
});

test('a long name is never cut within a character', () => {
  const { message } = getUploadErrorAlert('Disallowed', `${'⛵🌊'.repeat(25)}.exe`);
  // The kept part has 18 × 3 + 1 = 55 UTF-16 units. The next 🌊 takes two units, and half of it
  // would show as a broken character.
  expect(message).toContain(`That file${isolated(`${'⛵🌊'.repeat(18)}⛵…`)} is not a format`);
});

test('the alert is in the user’s language if that has the text', async () => {
  await loadLanguage('hi');
  expect(getUploadErrorAlert('Disallowed', 'a.exe', 'hi')).toEqual({
    title: 'यह फ़ाइल फ़ॉर्मैट मान्य नहीं है',
    message: expect.stringContaining(`${isolated('a.exe')}। JPEG, PNG`),
  });
  // Hindi has no text for this alert, so the English one is used.
  expect(getUploadErrorAlert('The document is empty', 'a.txt', 'hi').title).toBe('Nothing to add');
});
