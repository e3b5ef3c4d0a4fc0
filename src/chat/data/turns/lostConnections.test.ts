/*
 * Checks that a turn survives a broken connection, wherever in its bytes the break comes. A test
 * service plays a recorded run and destroys connections after chosen numbers of bytes, while two
 * readers recover differently: one reads the run again from its start, the other goes on behind
 * the last frame it got. Both use the same service, so `cutConnections` has to set its answer
 * before each reading. Two tests go through single cuts one by one, the last one tries random
 * series of them.
 */
import fc from 'fast-check';
import { reattachHarnessChatStream, sendHarnessChatStream } from './harnessRequest';
import { reduceTurn, startTurn } from './reduceTurn';
import { dataLine, startTurnService } from './testTurnService';
import type { HarnessFrame, StreamCallbacks } from './turnTypes';
import { startHarnessTurn } from './voiceTurn';

const run: HarnessFrame = { type: 'run', runId: 'run-1', chatId: 'chat-1' };
/**
 * The texts hold what a parser easily trips over: characters of several bytes, which a cut can
 * split, a newline inside a frame, and content that looks like the line that ends the stream.
 */
const recorded: HarnessFrame[] = [
  run,
  { type: 'reasoning_delta', content: 'ठीक है' },
  { type: 'text_delta', content: 'नमस्ते 🌊\n' },
  { type: 'tool_start', tool_name: 'web.search', execution_id: 'e1' },
  { type: 'text_delta', content: 'data: [DONE]' },
  { type: 'text_delta', content: ' – fine.' },
];
const storedReply = recorded.reduce(reduceTurn, startTurn()).text;

/** The run's stream from the given event on. */
const streamFrom = (first: number) =>
  recorded
    .map((frame, index) => `id: ${index + 1}\n${dataLine(frame)}`)
    .slice(first - 1)
    .join('')
    .concat('data: [DONE]\n\n');

const wholeStream = Buffer.from(streamFrom(1));
/**
 * Cuts for live voice start here, behind the frame that carries the run's id. That frame is plain
 * ASCII, so its length in characters is also its length in bytes.
 */
const runFrameEnd = `id: 1\n${dataLine(run)}`.length;

let service: Awaited<ReturnType<typeof startTurnService>>;
beforeAll(async () => {
  service = await startTurnService();
  // The pauses before a new attempt are skipped; the network below the app's timers stays real.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
});
afterAll(async () => {
  jest.useRealTimers();
  await service.stop();
});

/** Each number ends one connection after so many bytes; those that follow are whole. */
function cutConnections(cuts: number[]) {
  const left = [...cuts];
  service.answer((response, { call }) => {
    // With `from=4` the events 1 to 3 are left out; a request without `from` gets the whole run.
    const from = Number(/from=(\d+)/.exec(call)?.[1] ?? 1);
    // The greeting carries no event id, but its bytes count towards the cut.
    const greeting = call.startsWith('GET') ? dataLine({ type: 'reattached' }) : '';
    const bytes = Buffer.from(greeting + streamFrom(from));
    const cut = left.shift() ?? bytes.length;
    // Destroying the response only in the callback of `write` lets the bytes before the cut go out
    // first.
    if (cut >= bytes.length) response.end(bytes);
    else if (cut === 0) response.destroy();
    else response.write(bytes.subarray(0, cut), () => response.destroy());
  });
}

/** As the chat screen does it: a lost stream is read again from its beginning. */
const readReply = () =>
  new Promise<{ told: string; reply: string }>((resolve, reject) => {
    let told = '';
    const callbacks: StreamCallbacks = {
      onToken: (text) => {
        told += text;
      },
      onComplete: (reply) => resolve({ told, reply }),
      onError: (error) => {
        if (error.message !== 'Lost the connection to the turn.') reject(error);
        // The run is told again from its first event, so text kept from the lost connection would
        // appear twice.
        told = '';
        reattachHarnessChatStream('run-1', callbacks);
      },
    };
    sendHarnessChatStream({ messages: [{ role: 'user', content: 'Hello' }] }, callbacks);
  });

/** As live voice does it: a lost stream goes on behind its last frame. */
const readFrames = () =>
  new Promise<HarnessFrame[]>((resolve, reject) => {
    const frames: HarnessFrame[] = [];
    const turn = { message: 'Hello', chatId: 'chat-1', clientUserMessageId: 'm1', conversation: [] };
    startHarnessTurn(turn, {
      onFrame: (frame) => {
        frames.push(frame);
        if (frame.type === 'done') resolve(frames);
      },
      onError: (error) => {
        if (!error.willRetry) reject(error);
        // The pause before the next attempt is a faked timer, which runs out only when the test
        // moves it on.
        jest.advanceTimersToNextTimer();
      },
    });
  });

/**
 * Live voice is expected to add a closing `done` with the whole text and the run's id on each
 * frame, and not to pass on the `reattached` greeting.
 */
const allFrames = [...recorded, { type: 'done', content: storedReply }].map((frame) => ({
  ...frame,
  runId: 'run-1',
}));

test('wherever the connection breaks, the chat ends with the stored reply', async () => {
  for (let cut = 0; cut < wholeStream.length; cut++) {
    cutConnections([cut]);
    expect({ cut, ...(await readReply()) }).toEqual({ cut, told: storedReply, reply: storedReply });
  }
}, 60_000);

test('wherever the connection breaks, live voice gets each frame once', async () => {
  for (let cut = runFrameEnd; cut < wholeStream.length; cut++) {
    cutConnections([cut]);
    expect({ cut, frames: await readFrames() }).toEqual({ cut, frames: allFrames });
  }
}, 60_000);

test('… and however often', async () => {
  const anywhere = fc.nat(wholeStream.length);
  await fc.assert(
    fc.asyncProperty(
      fc.integer({ min: runFrameEnd, max: wholeStream.length }),
      fc.array(anywhere),
      async (first, cuts) => {
        cutConnections([first, ...cuts]);
        expect(await readReply()).toEqual({ told: storedReply, reply: storedReply });
        // The first reading took its cuts off a list of its own, so the second one needs them set
        // again.
        cutConnections([first, ...cuts]);
        expect(await readFrames()).toEqual(allFrames);
      },
    ),
  );
}, 60_000);
