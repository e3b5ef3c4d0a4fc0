/*
 * Runs `postForm` on React Native's own XMLHttpRequest and FormData, with only the native network
 * module replaced. A request ends in `sendRequest`; the test then plays the phone's part by
 * emitting events, or aborts, and checks how the promise settles. The mock gives every request the
 * id 1, and the emitted events carry the same id, so each test must settle its request before the
 * next one starts.
 */
import { EventEmitter } from 'node:events';
import { postForm } from './fileTransfer';

/** Mocks the native network module behind React Native's XMLHttpRequest. */
const mockPhone = {
  events: new EventEmitter(),
  addListener(name: string, listener: (event: unknown[]) => void) {
    mockPhone.events.on(name, listener);
    return { remove: () => mockPhone.events.off(name, listener) };
  },
  sendRequest: jest.fn((...request: unknown[]) => {
    // React Native passes a callback as the ninth argument, and the request then reacts only to
    // events with the id it got there.
    const onCreated = request[8] as (id: number) => void;
    onCreated(1);
  }),
  abortRequest: jest.fn(),
};
// The factory runs when the module is first loaded, which must be after `mockPhone` exists. That
// is why `beforeAll` loads XMLHttpRequest.
jest.mock('react-native/Libraries/Network/RCTNetworking', () => ({ __esModule: true, default: mockPhone }));

beforeAll(() => {
  globalThis.XMLHttpRequest = jest.requireActual('react-native/Libraries/Network/XMLHttpRequest').default;
  globalThis.FormData = jest.requireActual('react-native/Libraries/Network/FormData').default;
});

const file = { uri: 'file:///cache/1.pdf', name: 'plan.pdf', mimeType: 'application/pdf' };
const post = (signal?: AbortSignal) =>
  postForm('https://app.example/upload', {
    headers: { Authorization: 'Bearer token' },
    fields: { file, chatId: 'c1', folder: undefined },
    signal,
  });

test('a form on a phone refers to the file on the disk and doesn’t load its bytes', async () => {
  const response = post();
  const [method, , url, headers, form] = mockPhone.sendRequest.mock.lastCall ?? [];
  expect([method, url, headers]).toEqual([
    'POST',
    'https://app.example/upload',
    { authorization: 'Bearer token' },
  ]);
  // Arrays must match in length here, so this also proves that the undefined `folder` is left out.
  expect(form).toMatchObject({
    _parts: [
      ['file', { uri: file.uri, name: file.name, type: file.mimeType }],
      ['chatId', 'c1'],
    ],
  });

  // The value of Date contains ": " itself, so the header must be split at the first one, into
  // "Date" and "Fri: 1".
  mockPhone.events.emit('didReceiveNetworkResponse', [1, 201, { 'Retry-After': '60', Date: 'Fri: 1' }]);
  mockPhone.events.emit('didReceiveNetworkData', [1, '{"url":"u"}']);
  mockPhone.events.emit('didCompleteNetworkResponse', [1, '', false]);
  expect((await response).status).toBe(201);
  expect((await response).headers.get('retry-after')).toBe('60');
  expect(await (await response).json()).toEqual({ url: 'u' });
});

// True leads to `ontimeout` and false to `onerror`, which must reject alike.
test.each([true, false])('a lost connection rejects the request (timeout: %s)', async (isTimeout) => {
  const response = post();
  mockPhone.events.emit('didCompleteNetworkResponse', [1, 'The connection was lost', isTimeout]);
  await expect(response).rejects.toThrow('Network request failed');
});

test('aborting the signal cancels the request on the phone', async () => {
  const caller = new AbortController();
  const response = post(caller.signal);
  caller.abort();
  await expect(response).rejects.toMatchObject({ name: 'AbortError' });
  expect(mockPhone.abortRequest).toHaveBeenCalledWith(1);
});
