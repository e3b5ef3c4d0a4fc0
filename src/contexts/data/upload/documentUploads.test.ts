/*
 * Runs the uploads through the real retry and request code against a fake service, so that
 * queueing, retries, cancelling and progress are tested together. A request with a form stays
 * pending in `answers` until the test settles it, while any other request gets an empty document
 * list by default. Fake timers let back-off waits pass at once and at exact milliseconds. The
 * tests then check the rows, the number of files sent and the calls to the lock screen or the
 * query cache.
 */
import { fetchAsUser } from '@/services/fetchAsUser';
import { liveActivity } from '@/services/liveActivity/liveActivity';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { STALE_FOR_MS } from '@/services/writeMemory';
import { createDocumentUploads } from './documentUploads';

// The rest of the module stays real, as the upload code also imports `NotAuthenticatedError` from
// it.
jest.mock('@/services/fetchAsUser', () => ({
  ...jest.requireActual('@/services/fetchAsUser'),
  fetchAsUser: jest.fn(),
}));

/**
 * Jest lifts `jest.mock` above the imports and only lets its factory use outer variables whose
 * names start with `mock`. The id is read at each call, so a test can change the user midway.
 */
let mockUserId: string;
jest.mock('@/services/session/session', () => ({
  getCurrentSession: async () => ({ user: { id: mockUserId } }),
}));

/**
 * Creates a new response for each call, because a body can only be read once.
 */
const listOf = (...documents: object[]) => new Response(JSON.stringify({ documents }));
/**
 * Resolvers of the file requests in the order they were sent, so the length is also the number of
 * files sent, retries included.
 */
let answers: ((response: Response) => void)[];
const files = (count: number, name = 'a') =>
  Array.from({ length: count }, (_, index) => ({ uri: 'file:///a', name: `${name}${index}.txt` }));

/**
 * An upload awaits several steps before its request, so timers are first advanced by 0 to let it
 * get there. The second advance lets the upload act on the response.
 */
async function answer(index: number, status: number, headers = {}) {
  await jest.advanceTimersByTimeAsync(0);
  answers[index]?.(new Response('{"document":{"id":"d"}}', { status, headers }));
  await jest.advanceTimersByTimeAsync(0);
}

beforeEach(() => {
  jest.useFakeTimers();
  answers = [];
  jest.mocked(fetchAsUser).mockClear();
  mockUserId = 'ines';
  jest
    .mocked(fetchAsUser)
    .mockImplementation(async (_, request) =>
      request?.form ? new Promise((resolve) => answers.push(resolve)) : listOf(),
    );
});
afterEach(() => void jest.useRealTimers());

test('new uploads don’t restart cancelled ones, whose late success still counts', async () => {
  const uploads = createDocumentUploads({ userId: 'ines', projectId: 'p' });
  const onSuccess = jest.fn();
  void uploads.uploadFiles(files(10), onSuccess);
  await jest.advanceTimersByTimeAsync(0);
  // Ten files but eight workers, so two files are still waiting when the batch is cancelled.
  expect(answers).toHaveLength(8);
  uploads.cancel();
  void uploads.uploadFiles(files(1, 'b'), () => {});
  await answer(0, 201);

  // Eight from the first batch and one from the second: the two waiting files were never sent.
  expect(answers).toHaveLength(9);
  expect(onSuccess).toHaveBeenCalledTimes(1);
  expect(uploads.rows.snapshot()).toMatchObject([{ name: 'b0.txt' }]);
});

test('uploads wait for a rate limit to end, and the lock screen counts only finished ones', async () => {
  const report = jest.spyOn(liveActivity, 'report');
  const complete = jest.spyOn(liveActivity, 'complete');
  const uploads = createDocumentUploads({ userId: 'ines', projectId: 'p' });
  void uploads.uploadFiles(files(2), () => {});
  await answer(0, 413);
  await answer(1, 429, { 'Retry-After': '3' });
  // `Retry-After: 3` means a wait of 3000 ms, so one millisecond earlier there is still no third
  // request.
  await jest.advanceTimersByTimeAsync(2999);
  expect(answers).toHaveLength(2);
  expect(report).toHaveBeenLastCalledWith(
    'upload',
    expect.objectContaining({ progress: { current: 1, total: 2 } }),
  );
  expect(complete).not.toHaveBeenCalled();

  await jest.advanceTimersByTimeAsync(1);
  await answer(2, 201);
  // The 413 isn't retried. One accepted file is enough for the activity to end as complete.
  expect(uploads.rows.snapshot()).toMatchObject([{ status: 'error' }, { status: 'processing' }]);
  expect(complete).toHaveBeenCalledTimes(1);
});

test('cancelling aborts the uploads, and reloads what the service has already received', async () => {
  const readAgain = jest.spyOn(queryClient, 'invalidateQueries');
  const uploads = createDocumentUploads({ userId: 'ines', projectId: 'p' });
  void uploads.uploadFiles(files(2), () => {});
  await answer(0, 503);
  uploads.cancel();
  await jest.advanceTimersByTimeAsync(2000);
  // Forgets the reloads of the first two seconds, so the check below needs one that comes later.
  readAgain.mockClear();
  await jest.advanceTimersByTimeAsync(58_000);

  expect(readAgain).toHaveBeenCalledWith({ queryKey: queryKeys.documents.byProject('p') });
  expect(answers).toHaveLength(2);
  const sent = jest.mocked(fetchAsUser).mock.calls.filter(([, request]) => request?.form);
  expect(sent.at(-1)?.[1]?.signal?.aborted).toBe(true);
  expect(uploads.rows.snapshot()).toEqual([]);
});

test('after a lost response, the document is looked for before the file is sent again', async () => {
  const uploads = createDocumentUploads({ userId: 'ines', projectId: 'lost' });
  jest.mocked(fetchAsUser).mockRejectedValueOnce(new TypeError('Failed to fetch'));
  // Has the same name but was created 10 seconds before the upload began, so it must not be taken
  // for the uploaded file.
  const older = { id: 'older', name: 'a0.txt', created_at: new Date(Date.now() - 10_000) };
  jest
    .mocked(fetchAsUser)
    .mockResolvedValueOnce(listOf(older, { id: 'd', name: 'a0.txt', created_at: new Date() }));
  void uploads.uploadFiles(files(1), () => {});
  await jest.advanceTimersByTimeAsync(60_000);

  expect(jest.mocked(fetchAsUser).mock.calls.filter(([, request]) => request?.form)).toHaveLength(1);
  expect(uploads.rows.snapshot()).toEqual([]);
});

test('an upload is finished once nothing is being processed, including on pages that aren’t loaded', async () => {
  const uploads = createDocumentUploads({ userId: 'ines', projectId: 'worked through' });
  void uploads.uploadFiles(files(1), () => {});
  await answer(0, 201);
  // The document isn't in the loaded list, but something is still being processed, so the row must
  // stay.
  uploads.removeAccepted({ documents: [], isProcessing: true });
  expect(uploads.rows.snapshot()).toHaveLength(1);
  // The list may have been read before the document was accepted.
  uploads.removeAccepted({ documents: [], isProcessing: false });
  expect(uploads.rows.snapshot()).toHaveLength(1);
  // One millisecond more, because the age must exceed `STALE_FOR_MS`, not just equal it.
  await jest.advanceTimersByTimeAsync(STALE_FOR_MS + 1);
  uploads.removeAccepted({ documents: [], isProcessing: false });
  expect(uploads.rows.snapshot()).toEqual([]);
});

test('after a change of users, neither retries nor waiting files are sent', async () => {
  const uploads = createDocumentUploads({ userId: 'ines', projectId: 'next user' });
  void uploads.uploadFiles(files(9), () => {});
  await answer(0, 503);
  mockUserId = 'piet';
  // The first back-off is below 1200 ms, so the retry of a0 is due within this time. It fails on
  // the user check, which frees its worker to take a8, and that fails in the same way.
  await jest.advanceTimersByTimeAsync(2000 + STALE_FOR_MS);

  expect(answers).toHaveLength(8);
  const failed = uploads.rows.snapshot().filter(({ status }) => status === 'error');
  expect(failed).toMatchObject([{ name: 'a0.txt' }, { name: 'a8.txt' }]);
});
