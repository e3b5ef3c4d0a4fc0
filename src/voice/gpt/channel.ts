import type {
  CommentaryAppendEvent,
  InstructionsAppendEvent,
  ServerEvent,
  ThinkingAppendEvent,
} from 'openai/resources/live/live';
import { asNumber, asRecord, parseJson } from '@/services/parse';
import { patch } from '@/services/watchStores';
import type { LiveTurn } from '@/voice/engine/liveTurns';
import { withReplyLanguageText } from '@/voice/tasks/voiceTaskInstructions';
import { gptText, isOvertaken, showError } from './callLife';
import { contextChunks } from './channelTexts';
import type { GptLiveCall } from './gptLive';
import { appendFragment, transcriptTurns, UTTERANCE_GAP_MS } from './transcripts';

const KEPT_NOTES = 20;

type TextEvent = InstructionsAppendEvent | ThinkingAppendEvent | CommentaryAppendEvent;

/** Not every session says that it has started. After this time, the waiting events are sent anyway. */
const START_LIMIT_MS = 1000;

/**
 * Called when the channel opens. Before that, events would be lost. Before the session starts, it would reject them.
 */
export function awaitStart(call: GptLiveCall) {
  call.stops.push(call.engine.world.clock.after(START_LIMIT_MS, () => sendEarly(call)));
}

function sendEarly(call: GptLiveCall) {
  const events = call.early ?? [];
  call.early = null;
  post(call, events);
}

function post(call: GptLiveCall, events: string[]) {
  if (call.phase !== 'open') return;
  if (call.early) return void call.early.push(...events);
  try {
    for (const event of events) call.peer?.send(event);
  } catch {
    showError(call, gptText('Could not send the voice update.'));
  }
}

const sender =
  (type: TextEvent['type']) =>
  (call: GptLiveCall | null, text: string, delegationId: string | null = null) => {
    if (!call) return;
    const toEvent = (content: string): TextEvent => ({
      type,
      event_id: call.engine.world.createId(),
      delegation_id: delegationId,
      content,
    });
    post(
      call,
      contextChunks(text).map((content) => JSON.stringify(toEvent(content))),
    );
  };

/** Gives the model an instruction for its next reply. */
export const instruct = sender('session.instructions.append');
/** Tells the model something without asking it to speak. */
export const inform = sender('session.thinking.append');
/** Asks the model to tell the user something. */
export const haveSaid = sender('session.commentary.append');

export function keepNote(call: GptLiveCall | null, text: string) {
  if (call) call.operational = [...call.operational, text].slice(-KEPT_NOTES);
}

export function addOperationalContext(call: GptLiveCall | null, text: string, about?: string) {
  if (about) call?.requests.delete(about);
  keepNote(call, text);
  inform(call, text);
}

/**
 * `about` identifies what a task asks of the user. While the model is speaking, the request waits here, as it can't be
 * withdrawn once it is sent.
 */
export function announceOperationalEvent(call: GptLiveCall | null, text: string, about?: string) {
  keepNote(call, text);
  if (about) call?.requests.delete(about);
  if (about && call?.engine.state.snapshot().isModelSpeaking) call.requests.set(about, text);
  else haveSaid(call, withReplyLanguageText(text));
}

export function makeRequests(call: GptLiveCall) {
  for (const text of call.requests.values()) haveSaid(call, withReplyLanguageText(text));
  call.requests.clear();
}

/** Aborts a running lookup, as the user has moved on to something else. */
export function supersede(call: GptLiveCall | null) {
  if (!call) return;
  call.userRevision += 1;
  call.delegation?.abort();
}

function showTurns({ engine, fragments, startedAt, addedTurns }: GptLiveCall) {
  const typedAt = addedTurns.filter(({ role }) => role === 'user').map(({ timestamp }) => timestamp);
  const turns = [...transcriptTurns(fragments, startedAt.there, typedAt), ...addedTurns];
  patch(engine.state, { turns: turns.sort((one, other) => one.timestamp - other.timestamp) });
}

/** The current time by the service's clock, which the transcripts also use. */
export const timeOfCall = ({ engine, startedAt }: GptLiveCall) =>
  startedAt.there + engine.world.clock.now() - startedAt.here;

type AddedTurn = Pick<LiveTurn, 'id' | 'role' | 'transcript' | 'isTyped' | 'timestamp'>;

export function addTurn(call: GptLiveCall, turn: AddedTurn) {
  call.addedTurns.push({ ...turn, interimTranscript: '', isActive: false, durationMs: 0 });
  showTurns(call);
}

function takeTranscript(call: GptLiveCall, event: Record<string, unknown>) {
  call.fragments = appendFragment(call.fragments, event);
  showTurns(call);
}

export function takeChannelMessage(call: GptLiveCall, message: string) {
  if (call.phase === 'closed' || isOvertaken(call)) return;
  const { state } = call.engine;
  const event = asRecord(parseJson(message));
  switch (event.type as ServerEvent['type']) {
    case 'session.started':
      return sendEarly(call);
    case 'error':
      return showError(
        call,
        gptText('A voice command was rejected. Check the chat before relying on the answer.'),
      );
    case 'session.input_transcript.delta': {
      const startMs = asNumber(event.start_ms);
      const endMs = asNumber(event.end_ms);
      if (startMs !== null && endMs !== null) {
        if (startMs - call.lastInputEndMs >= UTTERANCE_GAP_MS) supersede(call);
        call.lastInputEndMs = Math.max(call.lastInputEndMs, endMs);
      }
      return takeTranscript(call, event);
    }
    case 'session.output_transcript.delta':
      takeTranscript(call, event);
      return patch(state, { isWaiting: false });
    case 'session.input_audio.muted':
      return patch(state, { isMicMuted: true });
    case 'session.input_audio.unmuted':
      return patch(state, { isMicMuted: false });
  }
}
