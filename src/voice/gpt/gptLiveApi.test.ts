/*
 * Tests how a session's stream is opened and read, with the network and the user's session
 * replaced by mocks. `open` starts a session against a scripted response and returns its outcome
 * together with the frames received so far.
 */
import { streamedFetch } from '@/services/device/network/streamedFetch';
import { type GptLiveSessionRequest, openGPTLiveSession } from './gptLiveApi';

jest.mock('@/services/device/network/streamedFetch', () => ({ streamedFetch: jest.fn() }));
// The renewed token lets the request be repeated after a 401.
jest.mock('@/services/session/session', () => ({
  getCurrentSession: async () => ({ access_token: 'token' }),
  refreshSession: async () => ({ access_token: 'renewed' }),
}));

function open(respond: () => Promise<Response>, signal = new AbortController().signal) {
  jest.mocked(streamedFetch).mockImplementation(async (_, requestSignal) => {
    // Rejects for an aborted signal, as a real fetch does, before `respond` is reached.
    requestSignal?.throwIfAborted();
    return respond();
  });
  const onFrame = jest.fn();
  // A rejection becomes a plain value, so tests can await `end` in either case and compare the
  // message.
  const end = openGPTLiveSession({} as GptLiveSessionRequest, onFrame, signal).catch(({ message }) => ({
    message,
  }));
  return { end, frames: () => onFrame.mock.calls.flat() };
}

test('invalid lines are skipped, and the last frame needs no line break', async () => {
  const ready = { type: 'ready', sessionId: 's', chatId: 'c', sdp: 'answer', maxSeconds: 'long' };
  const lines = [
    { ...ready, sdp: '' },
    ready,
    { type: 'delegation', id: '' },
    { type: 'news' },
    { type: 'closed' },
  ];
  // Of these lines, the HTML, the "ready" without an `sdp`, the delegation without an id and the
  // unknown type are dropped. "long" isn't a number, so `maxSeconds` falls back to 1800.
  const { end, frames } = open(
    async () => new Response(`<html>\n${lines.map((line) => JSON.stringify(line)).join('\r\n')}`),
  );
  await end;
  expect(frames()).toMatchObject([{ sdp: 'answer', maxSeconds: 1800, startedAt: null }, { type: 'closed' }]);
});

test('a call opens even if its first token is rejected', async () => {
  // Each request takes the next answer: first the 401, then the stream.
  const answers = [new Response('', { status: 401 }), new Response('{"type":"closed"}')];
  const { end, frames } = open(async () => answers.shift() ?? new Response());
  await end;
  expect(frames()).toEqual([{ type: 'closed' }]);
});

test.each([
  [
    'a refusal',
    async () => new Response('{"error":"No minutes left."}', { status: 402 }),
    { message: 'No minutes left.' },
  ],
  ['a refusal without a reason', async () => new Response('Bad gateway', { status: 502 }), { message: '' }],
])('%s fails with its reason', async (_, respond, expected) => {
  expect(await open(respond).end).toEqual(expected);
});

test("a call that is hung up while the user's session is being read sends no request", async () => {
  const call = new AbortController();
  const respond = jest.fn(async () => new Response());
  const { end } = open(respond, call.signal);
  // `open` has returned while the session is still being awaited, so the abort comes before the
  // request.
  call.abort();
  await end;
  expect(respond).not.toHaveBeenCalled();
});
