import { throwResponseError } from '@/services/apiErrors';
import type { StreamedRequest } from '@/services/device/network/streamedFetch.types';
import type { HarnessStreamState } from './applyHarnessFrame';
import { readTurnStream, type TurnReader } from './readTurnStream';
import { startTurn } from './reduceTurn';
import { streamAsUser, tokenForStream } from './streamAsUser';
import { startChatTransportTimings } from './transportTimings';
import type { StreamCallbacks, StreamHandle } from './turnTypes';

const SESSION_DEADLINE_MS = 15_000;
const SILENCE_LIMIT_MS = 60_000;

/** The caller recognises a lost connection by this text, and can then join the run again. */
const CONNECTION_LOST = 'Lost the connection to the turn.';

/**
 * Sends the request that starts a turn, or joins the run `runId`, and reads its events. Doesn't reconnect: `onError`
 * reports a lost connection.
 */
export function openHarnessEventStream(
  callbacks: StreamCallbacks,
  startRequest: (accessToken: string) => StreamedRequest,
  runId: string | null = null,
): StreamHandle {
  const timings = startChatTransportTimings(runId ? 'reattach' : 'send');
  const connection = new AbortController();
  const state: HarnessStreamState = { turn: startTurn(runId), isOver: false };
  let currentCallbacks = callbacks;
  let timer: ReturnType<typeof setTimeout> | undefined;

  /** Returns false if the turn has already ended. */
  function end(outcome: 'success' | 'error' | 'cancelled') {
    if (state.isOver) return false;
    state.isOver = true;
    clearTimeout(timer);
    connection.abort();
    timings.finish(outcome);
    return true;
  }

  function complete() {
    if (end('success')) currentCallbacks.onComplete(state.turn.text);
  }

  function fail(error: unknown) {
    const reason = error instanceof Error ? error : new Error('Could not start the turn.');
    if (end('error')) currentCallbacks.onError(reason);
  }

  function handleLostConnection() {
    // A run that has timed out can't be joined again. Its reply so far is final.
    if (state.turn.status === 'outOfTime') complete();
    else fail(new Error(CONNECTION_LOST));
  }

  function setDeadline(milliseconds: number, giveUp: () => void) {
    clearTimeout(timer);
    timer = setTimeout(giveUp, milliseconds);
  }

  const restartSilenceTimer = () => setDeadline(SILENCE_LIMIT_MS, handleLostConnection);

  // Also measures when the first events arrive.
  const withTimings = (original: StreamCallbacks): StreamCallbacks => ({
    ...original,
    onError: fail,
    onHarnessFrame(frame) {
      timings.firstFrame();
      if (frame.type.endsWith('_delta') && frame.content) timings.firstOutput();
      original.onHarnessFrame?.(frame);
    },
  });
  const reader: TurnReader = {
    state,
    callbacks: withTimings(callbacks),
    complete,
    onArrival: restartSilenceTimer,
  };

  async function readStream() {
    setDeadline(SESSION_DEADLINE_MS, handleLostConnection);
    const token = await tokenForStream();
    if (state.isOver) return;
    if (!token) return handleLostConnection();
    timings.authenticated();

    restartSilenceTimer();
    const pendingResponse = streamAsUser(token, startRequest, connection.signal).catch(() => null);
    timings.dispatched();
    const response = await pendingResponse;
    if (state.isOver) return;
    if (!response) return handleLostConnection();
    timings.headers(response.ok ? 'success' : 'error');
    if (!response.ok) return throwResponseError(response);

    await readTurnStream(response, reader);
    // If the turn has ended, this does nothing.
    handleLostConnection();
  }

  readStream().catch((error) => {
    if (state.isOver) console.warn('[Turn] Failed after its end:', error);
    else fail(error);
  });

  return {
    abort: () => void end('cancelled'),
    getRunId: () => state.turn.runId,
    setCallbacks(next) {
      currentCallbacks = next;
      reader.callbacks = withTimings(next);
    },
  };
}
