import { isRecord, parseJson } from '@/services/parse';
import { readLines } from '@/services/readLines';
import { applyHarnessFrame, type HarnessStreamState } from './applyHarnessFrame';
import type { HarnessFrame, StreamCallbacks } from './turnTypes';

export type TurnReader = {
  state: HarnessStreamState;
  /** Can be replaced while the stream is open. */
  callbacks: StreamCallbacks;
  /** Ends the turn with the reply so far. */
  complete: () => void;
  /** Called when anything arrives, even an incomplete line. */
  onArrival: () => void;
};

/**
 * Reads the events of a turn until the turn or the response ends. An event is a line "data: {…}", often after a line
 * with its number, "id: 7". Lines that begin with ":" only keep the connection alive.
 */
export async function readTurnStream(response: Response, reader: TurnReader) {
  const { state, complete, onArrival } = reader;
  let eventId: number | null = null;

  function handleLine(line: string, isWhole = true) {
    const text = line.trim();
    if (text.startsWith('data:')) handleData(text.slice(5), isWhole);
    else if (text.startsWith(':')) reader.callbacks.onKeepalive?.();
    else if (text.startsWith('id:')) {
      const id = Number(text.slice(3));
      if (Number.isSafeInteger(id) && id > 0) eventId = id;
    }
  }

  function handleData(data: string, isWhole: boolean) {
    const frame = parseJson(data);
    if (isFrame(frame)) {
      const isNew = eventId === null || (reader.callbacks.acceptEvent?.(eventId) ?? true);
      eventId = null;
      return applyHarnessFrame(frame, state, reader.callbacks, complete, isNew);
    }
    if (frame !== undefined) return;

    const text = data.trim();
    if (text === '[DONE]') complete();
    // An incomplete line isn't an error, as the caller gets the rest when it joins the run again.
    else if (text && isWhole) reader.callbacks.onError(new Error('Invalid response from the turn.'));
  }

  const { rest } = await readLines(response, (lines) => {
    if (!state.isOver) onArrival();
    for (const line of lines) {
      if (state.isOver) return;
      handleLine(line);
    }
  });
  if (!state.isOver) handleLine(rest, false);
}

const isFrame = (value: unknown): value is HarnessFrame => isRecord(value) && typeof value.type === 'string';
