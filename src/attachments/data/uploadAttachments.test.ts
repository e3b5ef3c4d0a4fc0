/*
 * Runs whole uploads against a local service and checks the requests, the results, the progress
 * and the errors. `fetch` is only watched, so requests really go out, except where the tests of
 * finalizing put an answer in its place. `arrange` makes the service fail or delay a coming
 * request of the shared user. Leftover faults are deleted after each test, and the recorded calls
 * are cleared before the next. The order of the tests matters once: the one without a session
 * removes the shared user's session.
 */
import { loadLanguage } from '@/i18n/languages/languagePacks';
import { setApiErrorLocale } from '@/services/apiErrors';
import { onAppEvent } from '@/services/appEvents';
import { setCachedSession } from '@/services/session/session';
import { settings } from '@/services/settings';
import { prepareService, signInNewUser } from '@/testing/testUser';
import { finalizeAttachmentUpload } from './finalizeAttachmentUpload';
import { attachmentUploadDeadlineMs, type FileToUpload } from './uploadAttachment';
import { runInUploadOrder, uploadAttachments } from './uploadAttachments';
import { getUploadErrorAlert } from './uploadErrorAlert';

// Here, picked files have `blob:` URLs, as in a browser.
jest.mock('@/services/device/files/fileTransfer', () => require('@/services/device/files/fileTransfer.web'));

/**
 * The largest size that still goes in one request. One byte more takes the way through the
 * storage.
 */
const SMALL = 4 * 1024 * 1024;

let user: Awaited<ReturnType<typeof signInNewUser>>;
beforeAll(async () => {
  user = await signInNewUser();
});
// A fault that no request has used up would otherwise hit the next test. This call is recorded by
// the spy too, but `beforeEach` clears it.
afterEach(() => fetch(`${settings.webOrigin}/local/faults?for=${user.id}`, { method: 'DELETE' }));

const fetchSpy = jest.spyOn(globalThis, 'fetch');
/**
 * Keeps expected warnings out of the output, and lets a test check that none was given.
 */
const warn = jest.spyOn(console, 'warn').mockImplementation();
beforeEach(() => {
  fetchSpy.mockClear();
  warn.mockClear();
});

/** The upload requests that were sent since the test began. */
const sentCalls = () =>
  fetchSpy.mock.calls
    .filter(([url]) => /^http.*\/(attachments|object)\//.test(String(url)))
    .map(([url, request]) => `${request?.method} ${new URL(String(url)).pathname.split('/')[3]}`);

/**
 * `file` is applied last, so a test can claim a size that differs from the real bytes, or hide it
 * with `undefined`.
 */
const pick = (name: string, size: number, file: Partial<FileToUpload> = {}): FileToUpload => {
  // Each value is cut to one byte, that is, taken modulo 256. A size of 3 gives 0, 3, 6.
  const bytes = new Uint8Array(size).map((_, index) => index * size);
  return { uri: URL.createObjectURL(new Blob([bytes])), name, size, ...file };
};

const readBytes = async (address: string) => new Uint8Array(await (await fetch(address)).arrayBuffer());

/** Arranges a fault for the next request to that path. */
const arrange = (path: string, fault: object) =>
  prepareService('/local/faults', { for: user.id, path: `/api/attachments/${path}`, ...fault });

test('the alert for a refused file says what the service has found wrong, in any language', async () => {
  await loadLanguage('hi');
  setApiErrorLocale('hi');
  const alertFor = async (status: number, message: string) => {
    await arrange('upload', { status, message });
    const failure = await uploadAttachments([pick('a.pdf', 3)]).catch((error) => error);
    return getUploadErrorAlert(failure).title;
  };
  // The first title must come from the service's text, the second from the status, since "Slow
  // down" names no cause. No language is passed for the alert, so both are in English.
  expect(await alertFor(400, 'This PDF is password-protected.')).toBe('PDF is password-protected');
  expect(await alertFor(429, 'Slow down')).toBe('Too many uploads');
  // Later tests expect the English messages.
  setApiErrorLocale('en');
});

test('small files are uploaded in one request, larger ones to the storage, and all arrive unchanged', async () => {
  // The sizes lie on both sides of the limit for one request. The second file's type has to come
  // from its name, in spite of the capitals. The third has a blank name and no size, so its name
  // is made up and the 3 in the result comes from the service.
  const files = [
    pick('sea.png', SMALL, { mimeType: 'image/png' }),
    pick('Büro & Boot.DOCX', SMALL + 1, { mimeType: 'application/octet-stream' }),
    pick(' ', 3, { mimeType: 'application/pdf', size: undefined }),
  ];
  const progress: number[][] = [];
  const attachments = await uploadAttachments(files, 'c1', (...counts) => progress.push(counts));

  const docx = 'application/vnd.openxmlformats-officedocument.wordprocessingml.document';
  expect(attachments).toMatchObject([
    { type: 'image', name: 'sea.png', mimeType: 'image/png', size: SMALL },
    { type: 'file', name: 'Büro & Boot.DOCX', mimeType: docx, size: SMALL + 1 },
    { type: 'file', name: expect.stringMatching(/^attachment-\d+\.pdf$/), size: 3 },
  ]);
  expect(progress).toEqual([
    [1, 3],
    [2, 3],
    [3, 3],
  ]);
  // This order is certain because no two of these files may overlap: the second is too large, and
  // the third has no known size.
  expect(sentCalls()).toEqual([
    'POST upload',
    'POST signed-url',
    'PUT object',
    'POST finalize',
    'POST upload',
  ]);
  for (const [index, { url }] of attachments.entries()) {
    const picked = await readBytes(files[index]?.uri ?? '');
    expect(Buffer.compare(await readBytes(url), picked)).toBe(0);
  }
});

// Each expected string lists the uploads that are running when another one starts. With three
// small files, the third waits until the first has ended, so it sees "12". In the last row, only
// the files 4 and 5 are small neighbours, which gives "45".
test.each([
  ['two small files', [1, 2, 3], ['0', '01', '12']],
  [
    'a large file only alone, and no later file starts before it',
    [1, SMALL, SMALL + 1, 1],
    ['0', '01', '2', '3'],
  ],
  ['a file of unknown size only alone', [1, undefined, 1, 0, 1, 1], ['0', '1', '2', '3', '4', '45']],
])('uploads run at the same time: %s', async (_, sizes, expected) => {
  const running: { index: number; end: () => void }[] = [];
  const seenAtStart: string[] = [];
  const files = sizes.map((size, index) => ({ size, index }));
  const results = runInUploadOrder(files, ({ index }) => {
    const upload = new Promise<number>((resolve) => running.push({ index, end: () => resolve(index) }));
    // The promise's function runs at once, so the list already contains the upload that starts
    // here.
    seenAtStart.push(running.map((file) => file.index).join(''));
    return upload;
  });
  while (running.length > 0) {
    // Ends the oldest upload first, which makes the expected strings predictable.
    running.shift()?.end();
    // Gives the next upload time to start. Without this pause, the list could be empty while files
    // are still waiting, and the loop would stop too early.
    await new Promise(setImmediate);
  }
  expect(seenAtStart).toEqual(expected);
  expect(await results).toEqual(files.map(({ index }) => index));
});

test('results keep the order of the files, whichever upload ends first', async () => {
  const sizes = [1, 2, 3, 4, 5];
  // All files are small, so two run at a time. Odd sizes take 20 ms and even ones 1 ms, so the
  // second upload ends before the first.
  const results = await runInUploadOrder(
    sizes.map((size) => ({ size })),
    ({ size }) => new Promise((resolve) => setTimeout(resolve, size % 2 ? 20 : 1, size)),
  );
  expect(results).toEqual(sizes);
});

/** Requests that were sent, and that nobody cancelled. */
const openRequests = () =>
  fetchSpy.mock.calls.filter(
    ([url, request]) => /attachments/.test(String(url)) && !request?.signal?.aborted,
  );

test('one failure ends the batch and cancels the other uploads', async () => {
  // Holds up only one of the first two uploads, so that it is still running when the lost file
  // fails.
  await arrange('upload', { delay: 5000 });
  const progress = jest.fn();
  const lost = { uri: 'blob:nodedata:gone', name: ' lost.csv ', size: 1 };
  // One of the first two uploads ends and makes room for the lost file, while the other one is still running.
  const files = [pick('a.csv', 1), pick('b.csv', 1), lost, pick('next.csv', 1)];
  await expect(uploadAttachments(files, 'c1', progress)).rejects.toMatchObject({
    name: 'UploadAttachmentError',
    message: 'The file has changed',
    filename: 'lost.csv',
  });
  // The lost file fails before its request is sent, and `next.csv` never starts.
  expect(sentCalls()).toEqual(['POST upload', 'POST upload']);
  // The one left is the upload that had already ended. The delayed one was cancelled.
  expect(openRequests()).toHaveLength(1);
  // A cancelled upload must not count as progress.
  expect(progress.mock.calls).toEqual([[1, 4]]);
});

test('the caller can cancel the batch too', async () => {
  await arrange('signed-url', { delay: 5000 });
  const caller = new AbortController();
  const upload = uploadAttachments([pick('a.csv', SMALL + 1)], undefined, undefined, caller.signal);
  // Waits for the first request, so that the abort hits a running upload and not the check at the
  // start of the batch.
  while (sentCalls().length === 0) await new Promise(setImmediate);
  caller.abort();
  const cancelled = { name: 'AbortError', message: 'Upload cancelled' };
  await expect(upload).rejects.toMatchObject(cancelled);
  expect(openRequests()).toEqual([]);
  // Even an empty batch is rejected if its signal was aborted before.
  await expect(uploadAttachments([], undefined, undefined, caller.signal)).rejects.toMatchObject(cancelled);
  expect(warn).not.toHaveBeenCalled();
});

test.each([
  ['of no accepted type', pick('a.docm', 1), /^Unsupported file type\. Allowed: JPEG/],
  [
    'over its limit',
    pick('a.png', 1, { size: 20 * 1024 * 1024 + 1 }),
    /^This image is too large \(20\.0MB\)/,
  ],
])('a file %s is rejected before it is uploaded', async (_, file, message) => {
  await expect(uploadAttachments([file])).rejects.toThrow(message);
  // The type and the claimed size are enough to refuse a file, so nothing is fetched at all.
  expect(fetchSpy).not.toHaveBeenCalled();
});

test.each([
  ['upload', { status: 429 }, 1, 'Too many requests. Please wait a moment and try again.'],
  ['finalize', { status: 500, times: 2 }, SMALL + 1, 'Something went wrong on our end. Please try again.'],
])('a failing %s (%j) rejects with a message for the user', async (path, fault, size, message) => {
  // The size decides which path is tested: only a file above 4 MB reaches `finalize`.
  await arrange(path, fault);
  await expect(uploadAttachments([pick('a.csv', size)])).rejects.toThrow(message);
});

test('a rejection by the organisation also sends an event to the app', async () => {
  const onRefusal = jest.fn();
  const stop = onAppEvent('enterprise-sso-required', onRefusal);
  // This is the first request of a large file, so the refusal comes before any of its bytes are
  // sent.
  await arrange('signed-url', { status: 403, code: 'SSO_REQUIRED' });
  await expect(uploadAttachments([pick('a.csv', SMALL + 1)])).rejects.toThrow('single sign-on');
  expect(onRefusal).toHaveBeenCalledTimes(1);
  stop();
});

test('a token that expires during the upload is renewed', async () => {
  // The fault comes at the last of three requests, when the file is already in the storage.
  await arrange('finalize', { expireToken: true });
  await expect(uploadAttachments([pick('a.csv', SMALL + 1)])).resolves.toHaveLength(1);
});

test('without a session, the upload is rejected', async () => {
  // From here on there is no session, which is why `finalize` below signs in a new user.
  setCachedSession(null);
  await expect(uploadAttachments([pick('a.csv', 1)])).rejects.toThrow('Not authenticated');
  expect(sentCalls()).toEqual([]);
});

// 18.75 MB are exactly 150 steps of 128 KB, and 30 + 150 just reaches the minimum of 180. One more
// byte starts another step. 500 MB would give 4030 seconds and is held at 900.
test.each([
  [undefined, 180],
  [18.75 * 1024 * 1024, 180],
  [18.75 * 1024 * 1024 + 1, 181],
  [100 * 1024 * 1024, 830],
  [500 * 1024 * 1024, 900],
])('a file of %s bytes gets %d seconds', (size, seconds) => {
  expect(attachmentUploadDeadlineMs({ size })).toBe(seconds * 1000);
});

describe('finalizing', () => {
  const id = '0E2d0e2d-0000-4000-8000-0123456789ab';
  // `audio` is no type of a message attachment. Finalizing returns it unchanged, and only
  // `uploadToStorage` turns it into `file`.
  const stored = { url: 'u', path: 'p', name: '', mimeType: 'audio/wav', size: 1, type: 'audio', pages: 2 };
  const finalize = async (answer: unknown, status = 200) => {
    await signInNewUser();
    // Set after the sign-in, so that no request of the sign-in can use up this answer.
    fetchSpy.mockResolvedValueOnce(Response.json(answer, { status }));
    return finalizeAttachmentUpload(id);
  };

  test('returns the checked file', async () => {
    expect(await finalize(stored)).toEqual({ ...stored, publicUrl: 'u', storagePath: 'p' });
  });

  // A status of 200 isn't enough: the file must be complete and not empty. For a refusal, the
  // service's own reason is preferred to the general text.
  test.each([
    ['no file', {}, 200, 'returned an invalid file'],
    ['an empty file', { ...stored, size: 0 }, 200, 'returned an invalid file'],
    ['a reason', { error: 'Is it a virus?' }, 422, 'Is it a virus?'],
    ['no reason', null, 422, 'The uploaded file could not be validated.'],
  ])('rejects if the service returns %s', async (_, answer, status, message) => {
    await expect(finalize(answer, status)).rejects.toThrow(message);
  });

  // The id begins with a valid one, so the check must cover the whole text.
  test('sends no request if the id isn’t an upload’s', async () => {
    await expect(finalizeAttachmentUpload(`${id}/..`)).rejects.toThrow('could not be validated. Please');
    expect(fetchSpy).not.toHaveBeenCalled();
  });
});
