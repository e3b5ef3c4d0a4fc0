/*
 * Runs dictation sessions without a network or real time. `FakeSocket` replaces the global
 * `WebSocket`, and `open` brings a session to the point where its socket is open but the provider
 * hasn't started. From there a test plays the provider with `say`, moves Jest's fake clock, and
 * compares the frames in `sent` and the callbacks in `calls`. Each socket registers itself in the
 * static `last`, so a test must read it before another session is opened.
 */
import { type DictationProvider, parseDictationMessage } from './dictationProtocol';
import { openScribeSession } from './dictationSession';

/** The app's end of the connection. `say` delivers a message from the provider. */
class FakeSocket {
  /**
   * The session compares `readyState` with `WebSocket.OPEN`, so the replacement needs this
   * constant as well.
   */
  static OPEN = 1;
  static last: FakeSocket;
  /**
   * Uses the numbers of the WebSocket standard: 0 is connecting, 1 open and 3 closed.
   */
  readyState = 0;
  sent: Record<string, unknown>[] = [];
  onopen?: () => void;
  onmessage?: (event: { data: string }) => void;
  onclose?: (event: { code: number; reason: string }) => void;

  constructor() {
    FakeSocket.last = this;
  }
  send(frame: string) {
    this.sent.push(JSON.parse(frame));
  }
  /**
   * Unlike a real socket, this fires no close event. Tests that need one call `onclose`
   * themselves.
   */
  close() {
    this.readyState = 3;
  }
  /**
   * The session sets `onmessage` to null when it closes the socket, so a later message is dropped
   * here without an error.
   */
  say(frame: object) {
    this.onmessage?.({ data: JSON.stringify(frame) });
  }
}

const STARTED = { message_type: 'session_started' };
const guess = (text: string) => ({ message_type: 'partial_transcript', text });
const final = (text: string) => ({ message_type: 'committed_transcript', text });

/**
 * The promise's executor runs synchronously, so `FakeSocket.last` is already this session's socket
 * when `openScribeSession` returns. `readyState` has to change before `onopen` is called, as the
 * handler rejects a socket that isn't open.
 */
async function open(provider: DictationProvider = 'elevenlabs', previousText = '') {
  const calls: unknown[] = [];
  const opening = openScribeSession({ provider, url: 'wss://speech.example' }, previousText, {
    onTranscript: (text) => calls.push(text),
    onError: ({ type, notify }) => calls.push({ type, notify }),
    onClose: () => calls.push('closed'),
  });
  const socket = FakeSocket.last;
  socket.readyState = FakeSocket.OPEN;
  socket.onopen?.();
  return { session: await opening, socket, calls };
}

beforeEach(() => {
  jest.useFakeTimers();
  Object.assign(globalThis, { WebSocket: FakeSocket });
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => jest.useRealTimers());

// These cases also fix the precedence: a frame with a known `message_type` is read as that type
// even if it has an `error` field, and an error without its own text uses its type as the message.
test.each([
  [
    'elevenlabs',
    { message_type: 'commit_throttled' },
    { kind: 'error', type: 'commit_throttled', message: 'commit_throttled' },
  ],
  ['elevenlabs', { error: 'no' }, { kind: 'error', type: 'error', message: 'no' }],
  ['elevenlabs', { ...guess('a'), error: 'no' }, { kind: 'partial', text: 'a' }],
  ['elevenlabs', { message_type: 'ERROR' }, { kind: 'ignored' }],
  ['elevenlabs', ['session_started'], { kind: 'ignored' }],
  ['gemini', { serverContent: { inputTranscription: { text: ' ' } } }, { kind: 'ignored' }],
  [
    'gemini',
    { serverContent: { inputTranscription: { text: 'नमस्ते' } } },
    { kind: 'committed', text: 'नमस्ते' },
  ],
  [
    'gemini',
    { error: { status: 'INTERNAL', message: 'no' } },
    { kind: 'error', type: 'INTERNAL', message: 'no' },
  ],
  ['gemini', { error: 'no' }, { kind: 'error', type: 'error', message: 'no' }],
] as const)('%s: %j is read as %j, from text and from bytes', (provider, frame, message) => {
  const text = JSON.stringify(frame);
  expect(parseDictationMessage(provider, text)).toEqual(message);
  // The session sets `binaryType` to `arraybuffer`, so a binary frame arrives as a buffer instead
  // of a string.
  expect(parseDictationMessage(provider, new TextEncoder().encode(text).buffer)).toEqual(message);
});

test('audio is queued until the start, and only its first chunk contains the end of the field’s text', async () => {
  // The text has 550 characters. Only the 499 after the space are expected as context, with no
  // cut-off piece of the first word.
  const { session, socket } = await open('elevenlabs', `${'a'.repeat(50)} ${'b'.repeat(499)}`);
  // The empty chunk must neither be sent nor use up the previous text, which belongs to 'AAAA'.
  for (const chunk of ['', 'AAAA', 'BBBB']) session.sendAudio(chunk);
  expect(socket.sent).toEqual([]);

  socket.say(STARTED);
  const frame = { message_type: 'input_audio_chunk', commit: false, sample_rate: 16_000 };
  expect(socket.sent).toEqual([
    { ...frame, audio_base_64: 'AAAA', previous_text: 'b'.repeat(499) },
    { ...frame, audio_base_64: 'BBBB' },
  ]);
});

// The time counts from `finalize`. 'A.' has as many words as the guess 'a', so the session ends
// 300 ms later. A further guess 'b' cancels that short timer, and the first limit of 1500 ms
// applies again.
test.each([
  ['nothing is pending', [], [], 600],
  ['a guess is pending', [guess('a')], [], 1500],
  ['the last words arrive', [guess('a')], [final('A.')], 300],
  ['a guess follows the last words', [guess('a')], [final('A.'), guess('b')], 1500],
])('when %s, the end waits only as long as needed', async (_case, before, after, milliseconds) => {
  const { session, socket, calls } = await open();
  for (const frame of [STARTED, ...before]) socket.say(frame);
  const ended = jest.fn();
  // Not awaited, because the promise settles only when the clock is moved below.
  void session.finalize().then(ended);
  // Audio after the stop is dropped: the only frame expected in `sent` is the commit.
  session.sendAudio('AAAA');
  for (const frame of after) socket.say(frame);

  await jest.advanceTimersByTimeAsync(milliseconds - 1);
  expect(ended).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(ended).toHaveBeenCalled();
  expect(socket.sent).toMatchObject([{ commit: true }]);
  expect(calls).toEqual(after.length > 0 ? ['A.'] : []);
  // A timer left behind could still act on a session that has ended.
  expect(jest.getTimerCount()).toBe(0);
});

test.each([
  ['one two three four five', ['One', 'two three', 'four five.']],
  // A language without spaces between words.
  ['今日はいい天気ですね明日も晴れます', ['今日は', 'いい天気ですね。', '明日も晴れます。']],
])('the end waits until all words of the guess are final, piece by piece: %s', async (guessed, pieces) => {
  const { session, socket, calls } = await open();
  for (const frame of [STARTED, guess(guessed.slice(0, -5)), guess(guessed)]) socket.say(frame);
  const ended = jest.fn();
  void session.finalize().then(ended);
  for (const piece of pieces) {
    await jest.advanceTimersByTimeAsync(450);
    socket.say(final(piece));
  }
  expect([calls.at(-1), ended.mock.calls.length]).toEqual([pieces.join(' '), 0]);
  await jest.advanceTimersByTimeAsync(300);
  expect(ended).toHaveBeenCalled();
});

test('a stop while the provider ends the session waits for the last words', async () => {
  const { session, socket } = await open('gemini');
  for (const frame of [{ setupComplete: {} }, { goAway: {} }]) socket.say(frame);
  const ended = jest.fn();
  // `goAway` has already begun the ending. This call must join it, since a new wait would find the
  // session no longer live and resolve at once.
  void session.finalize().then(ended);
  await jest.advanceTimersByTimeAsync(599);
  expect(ended).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(ended).toHaveBeenCalled();
});

test('a final text with fewer words than the guess causes only a short wait', async () => {
  const { session, socket } = await open();
  for (const frame of [STARTED, guess('twenty five'), guess('twenty five')]) socket.say(frame);
  const ended = jest.fn();
  void session.finalize().then(ended);
  // '25' is one word but two were heard, so the text never counts as complete. The restarted limit
  // of 1500 ms ends the wait.
  socket.say(final('25'));
  await jest.advanceTimersByTimeAsync(1500);
  expect([ended.mock.calls.length, jest.getTimerCount()]).toEqual([1, 0]);
});

test.each<[string, DictationProvider, (socket: FakeSocket) => void, unknown]>([
  ['no start', 'gemini', () => {}, { type: 'setup_timeout', notify: true }],
  [
    'a close before the start',
    'gemini',
    (socket) => socket.onclose?.({ code: 1008, reason: '' }),
    { type: 'close_1008', notify: true },
  ],
  ['the longest duration', 'gemini', (socket) => socket.say({ setupComplete: {} }), 'closed'],
  ['a message that the provider will close', 'gemini', (socket) => socket.say({ goAway: {} }), 'closed'],
  [
    'a failure',
    'elevenlabs',
    (socket) => socket.say({ message_type: 'auth_error' }),
    { type: 'auth_error', notify: true },
  ],
  [
    'silence',
    'elevenlabs',
    (socket) => socket.say({ message_type: 'insufficient_audio_activity', error: 'quiet' }),
    { type: 'insufficient_audio_activity', notify: false },
  ],
])('%s ends the dictation, and is reported once', async (_case, provider, happen, reported) => {
  const { socket, calls } = await open(provider);
  happen(socket);
  // Long enough for the provider's longest duration plus the 600 ms that `finalize` waits when no
  // guess is pending.
  await jest.advanceTimersByTimeAsync(571_000);
  // Compares the whole list, so a second report from a leftover timer or handler would fail the
  // test.
  expect(calls).toEqual([reported]);
  expect(socket.readyState).toBe(3);
});

test('a socket that doesn’t open is closed', async () => {
  const callbacks = { onTranscript: jest.fn(), onError: jest.fn(), onClose: jest.fn() };
  const opening = openScribeSession({ provider: 'gemini', url: 'wss://speech.example' }, '', callbacks);
  // Moves the clock synchronously, so that the next line handles the rejection before it can count
  // as unhandled.
  jest.advanceTimersByTime(8000);
  await expect(opening).rejects.toThrow('Dictation connection timed out');
  expect(FakeSocket.last.readyState).toBe(3);
});
