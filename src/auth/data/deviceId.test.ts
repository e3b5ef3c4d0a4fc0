/**
 * Checks how a device gets its id and keeps it, and that requests go out without one if the secure
 * store fails or hangs. The store and the id generator are mocked, and each test loads the module
 * anew through `startApp`.
 */
const mockStore = { getItem: jest.fn(), setItem: jest.fn() };
jest.mock('@/services/device/storage/secureStore', () => ({ secureStore: mockStore }));
const NEW_ID = '0b9c8f9e-4a53-4f0e-9a51-6f2f6d8f0a11';
jest.mock('@/services/device/system/randomUuid', () => ({ randomUuid: () => NEW_ID }));

/** Loads the module anew, as a newly started app does. */
function startApp(): typeof import('./deviceId') {
  // The module keeps the id's promise in a variable, which would otherwise carry over from one
  // test to the next.
  jest.resetModules();
  return require('./deviceId');
}

beforeEach(() => {
  mockStore.getItem.mockReset().mockResolvedValue(null);
  mockStore.setItem.mockReset().mockResolvedValue(undefined);
});

// The malformed id has a 1 where version 4 ids have a 4, at the start of the third group.
test.each([
  [
    'a stored id is kept',
    ' 7D444840-9DC0-41D1-B245-5FFDCE74FAD2 ',
    '7d444840-9dc0-41d1-b245-5ffdce74fad2',
    0,
  ],
  ['a malformed one is replaced', '7d444840-9dc0-11d1-b245-5ffdce74fad2', NEW_ID, 1],
  ['a new install gets one', null, NEW_ID, 1],
])('%s', async (_, stored, expected, writes) => {
  mockStore.getItem.mockResolvedValue(stored);
  const { deviceIdHeaders } = startApp();
  const headers = { 'x-marrowtide-device-id': expected };
  // Both calls start before the id is loaded and must share one load: a new id is written once,
  // not twice.
  expect(await Promise.all([deviceIdHeaders(), deviceIdHeaders()])).toEqual([headers, headers]);
  expect(mockStore.setItem).toHaveBeenCalledTimes(writes);
});

test('if the secure store fails, requests have no id, and the next one tries again', async () => {
  // Only the first read fails. The second gets the null from `beforeEach`, so a new id is created.
  mockStore.getItem.mockRejectedValueOnce(new Error('locked'));
  const { deviceIdHeaders } = startApp();
  expect(await deviceIdHeaders()).toEqual({});
  expect(mockStore.setItem).not.toHaveBeenCalled();
  expect(await deviceIdHeaders()).toEqual({ 'x-marrowtide-device-id': NEW_ID });
});

test('a slow secure store doesn’t delay requests', async () => {
  jest.useFakeTimers();
  // This read never settles, so only the 300 ms limit can end the wait.
  mockStore.getItem.mockReturnValue(new Promise(() => {}));
  const headers = startApp().deviceIdHeaders();
  await jest.advanceTimersByTimeAsync(300);
  expect(await headers).toEqual({});
  jest.useRealTimers();
});
