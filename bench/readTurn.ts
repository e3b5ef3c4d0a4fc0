/*
 * Times the reading of a streamed reply with 100,000 text frames through `readTurnStream`, or for
 * a bare app only the parsing of the same frames. Both use data that is built once on import,
 * outside the measured time.
 */
import { readTurnStream } from '@/turns/data/readTurnStream';
import { startTurn } from '@/turns/data/reduceTurn';
import type { App } from './apps';

const frames = Array.from({ length: 100_000 }, (_, index) =>
  JSON.stringify({ type: 'text_delta', content: `word ${index} ` }),
);
/**
 * The blank line ends each event, and the ids count from 1.
 */
const events = () => frames.map((frame, index) => `id: ${index + 1}\ndata: ${frame}\n\n`);
const bytes = new TextEncoder().encode(`${events().join('')}data: [DONE]\n\n`);

/** Returns the response in pieces, as a fast network delivers it. */
function respond() {
  let sent = 0;
  const pieces = new ReadableStream({
    // Runs whenever the stream has room. `subarray` stops at the end of the bytes, so 150,000
    // bytes would arrive as 65,536, 65,536 and 18,928.
    pull(controller) {
      controller.enqueue(bytes.subarray(sent, sent + 65_536));
      sent += 65_536;
      if (sent >= bytes.length) controller.close();
    },
  });
  return new Response(pieces);
}

async function readTurn() {
  const state = { turn: startTurn(), isOver: false };
  const fail = (error: Error) => {
    throw error;
  };
  await readTurnStream(respond(), {
    state,
    callbacks: { onToken: () => {}, onComplete: () => {}, onError: fail },
    complete: () => {
      state.isOver = true;
    },
    onArrival: () => {},
  });
  // A stream that ended early would otherwise pass for a fast one.
  if (!state.isOver) throw new Error('The turn was not read to its end.');
}

/** What a bare app would do: a plain loop that only parses the frames. */
async function parseFrames() {
  for (const frame of frames) JSON.parse(frame);
}

export async function timeReading({ isBare }: App) {
  const start = performance.now();
  await (isBare ? parseFrames() : readTurn());
  return performance.now() - start;
}
