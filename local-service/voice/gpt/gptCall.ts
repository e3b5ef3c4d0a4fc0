// Simulates the service's side of a GPT-Live voice call. WebRTC carries the sound and the model's events. The stream
// `monitor` carries the service's own reports, such as a saved message.

import { randomUUID } from 'node:crypto';
import { PassThrough } from 'node:stream';
import type { ClientEvent, ErrorEvent, ServerEvent, SessionResource } from 'openai/resources/live/live';
import { type Fields, readText, readTexts } from '../../core/read';
import { isLoud } from '../speechSound';
import type { SpokenTurn } from '../voiceChats';
import { answerOffer } from './answerOffer';
import { gatherTexts, MAX_PIECE_BYTES } from './gatherTexts';
import { startGptModel } from './gptModel';

/**
 * The everyday script looks for a tool whose name starts with `search_`, so a new name must keep
 * that prefix.
 */
export const SEARCH_TOOL = 'search_sources';
const VOICE = 'marin';
const MAX_SECONDS = 1800;
const HEARTBEAT_MS = 15_000;
/** From the opening of the data channel until the session accepts commands. */
const START_MS = 400;

type CallOptions = {
  chatId: string;
  /** Returns the lines that a test has chosen as the user's words. */
  linesToHear: () => string[] | undefined;
  store: (turn: SpokenTurn) => void;
};

export type GptCall = Awaited<ReturnType<typeof openGptCall>>;

export async function openGptCall(request: Fields, { chatId, linesToHear, store }: CallOptions) {
  const id = randomUUID();
  const startedAt = Date.now();
  const monitor = new PassThrough();
  // Tasks and searches that the model has asked the app for.
  const delegations = new Map<string, { name: string; args: Fields }>();
  // What the app has sent, for tests.
  const received = { sounds: 0, notes: [] as string[] };
  const elapsedMs = () => Date.now() - startedAt;
  // Each frame is one line of JSON. Once `end` has ended the stream, later frames are dropped,
  // because writing to an ended stream is an error.
  const writeToMonitor = (frame: Fields) => monitor.writable && monitor.write(`${JSON.stringify(frame)}\n`);
  // `peer` is assigned further down, so nothing may call this before `answerOffer` has resolved.
  const send = (event: ServerEvent) => peer.send(JSON.stringify(event));
  // False once the session has ended.
  let isListening = true;
  let hasStarted = false;

  function save(turn: SpokenTurn) {
    store(turn);
    writeToMonitor({ type: 'saved', chatId });
  }

  const model = startGptModel({
    instruction: readText(request.systemInstruction),
    tools: [SEARCH_TOOL, ...readTexts(request.toolNames)],
    voice: VOICE,
    startedAt,
    linesToHear,
    send,
    save,
    play: (pcm) => peer.play(pcm),
    // Records the delegation before reporting it, since `receive` refuses texts for an unknown id.
    // The frame carries no name or arguments; they stay in `delegations`.
    delegate(delegationId, name, args) {
      delegations.set(delegationId, { name, args });
      writeToMonitor({ type: 'delegation', id: delegationId, offsetMs: elapsedMs() });
    },
  });

  // The app sends long texts in pieces.
  const receivePiece = gatherTexts((text) => {
    received.notes.push(text.content);
    // A timer in `gatherTexts` can run this after `receive` has returned, so errors need their own
    // handler here.
    sendErrorsOf(() => model.read(text));
  });

  function sendErrorsOf(step: () => void) {
    try {
      if (isListening) step();
    } catch (cause) {
      const error = { type: 'invalid_request_error', code: 'invalid_event', message: String(cause) };
      send({ type: 'error', event_id: randomUUID(), error } satisfies ErrorEvent);
    }
  }

  // After `session.close`, only this runs: sound and events are ignored, but the connection, the
  // monitor and the heartbeat go on until `end`.
  function stopListening() {
    isListening = false;
    model.stop();
  }

  function start() {
    hasStarted = true;
    const session = {
      id,
      expires_at: startedAt / 1000 + MAX_SECONDS,
      model: 'gpt-live-1',
    } as SessionResource;
    send({ type: 'session.started', event_id: randomUUID(), session });
  }

  function receive(event: ClientEvent) {
    // The app may close the session even before it has started.
    if (!hasStarted && event.type !== 'session.close') throw new Error('The session has not started');
    switch (event.type) {
      case 'session.close':
        return stopListening();
      case 'session.instructions.append':
      case 'session.thinking.append':
      case 'session.commentary.append':
        // Counts UTF-8 bytes, not characters: 450 bytes pass, but 300 letters "é" take 600 and are
        // refused.
        if (Buffer.byteLength(event.content) > MAX_PIECE_BYTES) throw new Error('The content is too long');
        // A text that belongs to no delegation must say so with null, as a missing id is refused
        // too.
        if (event.delegation_id !== null && !delegations.has(event.delegation_id))
          throw new Error('There is no such delegation');
        return receivePiece(event);
      default:
        throw new Error('The event is not understood');
    }
  }

  const peer = await answerOffer(readText(request.sdp), {
    onOpen: () => setTimeout(start, START_MS),
    onMessage: (text) => sendErrorsOf(() => receive(JSON.parse(text))),
    onSound(pcm) {
      if (isLoud(pcm)) received.sounds++;
      // Loud sound is counted above in any case, but the model hears it only while its transcripts
      // can be sent.
      if (isListening && peer.isOpen()) model.hear(pcm);
    },
  });

  const heartbeat = setInterval(() => {
    // The limit is checked only here, every 15 seconds, so a call can outlast its 1,800 seconds by
    // up to about one interval.
    if (elapsedMs() >= MAX_SECONDS * 1000) end();
    else writeToMonitor({ type: 'heartbeat', seconds: Math.floor(elapsedMs() / 1000) });
  }, HEARTBEAT_MS);
  let isEnded = false;

  // Can be called repeatedly. `stopListening` comes before the end of the monitor because the
  // model then saves its unfinished turns, which writes `saved` frames. That leaves `closed` as
  // the last frame.
  function end() {
    if (isEnded) return;
    isEnded = true;
    clearInterval(heartbeat);
    stopListening();
    writeToMonitor({ type: 'closed' });
    monitor.end();
    peer.close();
  }

  // The stream buffers this frame until the caller, who gets `monitor` only afterwards, reads it.
  writeToMonitor({
    type: 'ready',
    sessionId: id,
    chatId,
    sdp: peer.sdp,
    voice: VOICE,
    maxSeconds: MAX_SECONDS,
    startedAt: new Date(startedAt).toISOString(),
  });
  return {
    id,
    request,
    monitor,
    delegations,
    received,
    save,
    end,
    isOpen: peer.isOpen,
    // A function, because a plain property would keep the value from the moment of opening.
    isEnded: () => isEnded,
  };
}
