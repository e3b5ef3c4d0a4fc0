/*
 * Checks when a 404 is retried, on Jest's fake clock so that the pauses take no real time. A test
 * notes an id, `lateBy` plays the service, and `statusOf` moves the clock until the request
 * settles. Noted ids outlive a test in the module's map, so each test uses its own.
 */
import { keyValueStore } from './device/storage/keyValueStore';
import { noteCreatedRecord, noteCreatedRecordsIn, retryWhileNotFound, wasJustCreated } from './justCreated';
import { STALE_FOR_MS } from './writeMemory';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Simulates a service that finds a record only after this time, and counts its requests. */
function lateBy(milliseconds: number) {
  const foundAt = Date.now() + milliseconds;
  return jest.fn(
    async () => ({ ok: Date.now() >= foundAt, status: Date.now() < foundAt ? 404 : 200 }) as Response,
  );
}

async function statusOf(request: Promise<Response>) {
  // The request already runs and pauses between tries, so the clock must move before its result is
  // awaited.
  await jest.advanceTimersByTimeAsync(2 * STALE_FOR_MS);
  return (await request).status;
}

test.each([
  [{ project: { id: 'new', name: 'Rome' } }, '/projects/new/documents'],
  [{ chatId: 'of-a-call', created: true }, '/rest/v1/chats?select=*&id=eq.of-a-call'],
])('a record that was just made counts as late, not gone: %j', async (answer, url) => {
  noteCreatedRecordsIn(answer);
  expect(await statusOf(retryWhileNotFound({ url }, lateBy(3000)))).toBe(200);

  const neverMade = lateBy(3000);
  // Nothing noted the id `newer`, and ids are compared whole, so the first 404 is final.
  expect(await statusOf(retryWhileNotFound({ url: '/projects/newer' }, neverMade))).toBe(404);
  expect(neverMade).toHaveBeenCalledTimes(1);
});

test('a new record that was deleted at once is gone', async () => {
  noteCreatedRecordsIn({ id: 'short-lived' });
  // The successful DELETE sets the id's time to 0, which stored times can't replace.
  await retryWhileNotFound({ url: '/projects/short-lived', method: 'DELETE' }, lateBy(0));
  const gone = lateBy(3000);
  expect(await statusOf(retryWhileNotFound({ url: '/projects/short-lived' }, gone))).toBe(404);
  expect(gone).toHaveBeenCalledTimes(1);
});

test('a record that another tab has made again counts as new', async () => {
  noteCreatedRecord('run');
  await jest.advanceTimersByTimeAsync(2 * STALE_FOR_MS);
  expect(await wasJustCreated('run')).toBe(false);
  // Writes to the storage directly, as another tab would. The later time replaces the known one.
  await keyValueStore.setItem('just-made', JSON.stringify({ run: Date.now() }));
  expect(await wasJustCreated('run')).toBe(true);
});

test('a clock that is set back doesn’t keep a record new for longer', async () => {
  noteCreatedRecordsIn({ id: 'of-later' });
  // The noted time now lies an hour ahead.
  jest.setSystemTime(Date.now() - 3_600_000);
  const gone = lateBy(Infinity);
  expect(await statusOf(retryWhileNotFound({ url: '/projects/of-later' }, gone))).toBe(404);
  expect(gone).toHaveBeenCalledTimes(1);
});
