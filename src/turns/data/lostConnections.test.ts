/*
 * Records a real turn once, then replays its bytes through a test service that cuts connections at
 * chosen places. `readReply` recovers as the chat does, by reading the run again from its start,
 * and `readFrames` as live voice does, by continuing after the last frame. Both must end with what
 * was recorded. `cutConnections` has to be called before each reading, because a reading uses up
 * the cuts.
 */
import fc from 'fast-check';
import { asRecord, parseJson } from '@/services/parse';
import { getCurrentSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { settings } from '@/services/settings';
import { storeRows } from '@/testing/testChats';
import { dataLine, startTurnService } from '@/testing/testTurnService';
import { reattachHarnessChatStream, sendHarnessChatStream } from './harnessRequest';
import type { HarnessFrame, StreamCallbacks } from './turnTypes';
import { startHarnessTurn } from './voiceTurn';

/**
 * Has characters of several bytes, which a cut can split, and text that looks like the end of a
 * stream. Inside an event's JSON, the line breaks are escaped, so this text must not end the turn.
 */
const REPLY = 'ठीक है, नमस्ते 🌊\n\ndata: [DONE]';

/** Returns a turn's events, the frames in them, and the stored reply. */
async function recordTurn() {
  const [chatId] = await storeRows('chats', [{}]);
  const session = await getCurrentSession();
  // Uses plain `fetch`, so the recording doesn't depend on the code that the tests check.
  const response = await fetch(`${settings.webOrigin}/api/chat/harness`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${session?.access_token}` },
    body: JSON.stringify({ chatId, message: `Repeat: ${REPLY}` }),
  });
  // The lookbehind keeps the blank line at the end of each event, so joining the events restores
  // their exact bytes.
  const stream = (await response.text()).split(/(?<=\n\n)/);
  // Other events only keep the connection alive.
  const events = stream.filter((event) => /^data:/m.test(event));
  // "[DONE]" isn't JSON, so it adds no frame.
  const frames = events.flatMap((event) => parseJson(/^data: (.*)$/m.exec(event)?.[1]) ?? []).map(asRecord);
  const { data } = await supabase
    .from('messages')
    .select('content')
    .match({ chat_id: chatId, role: 'assistant' })
    .single()
    .throwOnError();
  return { events, frames, reply: String(data.content) };
}

let service: Awaited<ReturnType<typeof startTurnService>>;
let recorded: Awaited<ReturnType<typeof recordTurn>>;
let streamLength: number;
/** Until this event has arrived, the app doesn't know which run to join again. */
let runEventLength: number;

beforeAll(async () => {
  service = await startTurnService();
  recorded = await recordTurn();
  expect(recorded.reply).toBe(REPLY);
  // Counted in bytes and not in characters, because the cuts are in bytes too.
  streamLength = Buffer.byteLength(recorded.events.join(''));
  runEventLength = Buffer.byteLength(recorded.events[0] ?? '');
  // Skips the pauses before retries. The network keeps its real timers.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
});
afterAll(async () => {
  jest.useRealTimers();
  await service.stop();
});

/** Each number is the length, in bytes, after which a connection is cut. Later ones are complete. */
function cutConnections(cuts: number[]) {
  const remainingCuts = [...cuts];
  service.answer((response, { call }) => {
    // Events are numbered from 1: `from=3` skips the first two. A request without the parameter
    // gets them all.
    const from = Number(/from=(\d+)/.exec(call)?.[1] ?? 1);
    // A joined run starts with an event that isn't in the recording. It counts towards the length,
    // so a cut can also fall inside it.
    const firstEvent = call.startsWith('GET') ? dataLine({ type: 'reattached' }) : '';
    const bytes = Buffer.from(firstEvent + recorded.events.slice(from - 1).join(''));
    const cut = remainingCuts.shift() ?? bytes.length;
    // A cut at or beyond the end leaves the response whole. With 0, the connection closes before
    // there is any response. Otherwise, it closes once the bytes have been written, so that they
    // aren't discarded with it.
    if (cut >= bytes.length) response.end(bytes);
    else if (cut === 0) response.destroy();
    else response.write(bytes.subarray(0, cut), () => response.destroy());
  });
}

/** Like the chat screen: after a lost connection, starts again from the beginning. */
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
        // The joined run sends its text from the beginning, so keeping the earlier text would
        // double it.
        told = '';
        reattachHarnessChatStream('run-1', callbacks);
      },
    };
    sendHarnessChatStream({ messages: [{ role: 'user', content: 'Hello' }] }, callbacks);
  });

/** Like live voice: after a lost connection, continues after the last frame. */
const readFrames = () =>
  new Promise<HarnessFrame[]>((resolve, reject) => {
    // Kept across retries, so a frame that is sent twice or skipped shows up in the comparison.
    const frames: HarnessFrame[] = [];
    const turn = { message: 'Hello', chatId: 'chat-1', clientUserMessageId: 'm1', conversation: [] };
    startHarnessTurn(turn, {
      onFrame: (frame) => {
        frames.push(frame);
        if (frame.type === 'done') resolve(frames);
      },
      onError: (error) => {
        if (!error.willRetry) reject(error);
        // The clock stands still, so the pause before the retry passes only when the test advances
        // it.
        jest.advanceTimersToNextTimer();
      },
    });
  });

const wholeReply = () => ({ told: recorded.reply, reply: recorded.reply });

/** Live voice adds the run's id to each frame. */
const allFrames = () => recorded.frames.map((frame) => ({ ...frame, runId: recorded.frames[0]?.runId }));

test('wherever the connection breaks, the chat ends with the stored reply', async () => {
  // Tries each byte position, including 0, where there is no response. `readReply` can join even
  // then, because it uses a fixed id. The position is part of the comparison, so a failure shows
  // where the cut was.
  for (let cut = 0; cut < streamLength; cut++) {
    cutConnections([cut]);
    expect({ cut, ...(await readReply()) }).toEqual({ cut, ...wholeReply() });
  }
});

test('wherever the connection breaks, live voice gets each frame once', async () => {
  // Starts where the first event is complete, because live voice takes the run's id from the
  // stream.
  for (let cut = runEventLength; cut < streamLength; cut++) {
    cutConnections([cut]);
    expect({ cut, frames: await readFrames() }).toEqual({ cut, frames: allFrames() });
  }
});

test('this also applies if it breaks several times', async () => {
  // Includes 0 and the full length. A later response can be shorter than such a cut, and is then
  // complete.
  const anywhere = fc.nat(streamLength);
  await fc.assert(
    fc.asyncProperty(
      fc.integer({ min: runEventLength, max: streamLength }),
      fc.array(anywhere),
      async (first, cuts) => {
        cutConnections([first, ...cuts]);
        expect(await readReply()).toEqual(wholeReply());
        // Sets the same cuts again, so both ways of recovering face the same breaks.
        cutConnections([first, ...cuts]);
        expect(await readFrames()).toEqual(allFrames());
      },
    ),
  );
});
