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
import { gptText, isReplaced, showError } from './callLife';
import { contextChunks } from './channelTexts';
import type { GptLiveCall } from './gptLive';
import { appendFragment, transcriptTurns, UTTERANCE_GAP_MS } from './transcripts';

// The data channel of a GPT-Live call: sends texts to the model, and receives events such as transcripts. "Operational"
// texts are about tasks, plans and the user's selection.

const MAX_NOTES = 20;

type TextEvent = InstructionsAppendEvent | ThinkingAppendEvent | CommentaryAppendEvent;

/** Some sessions don't report their start. After this time, the waiting events are sent anyway. */
const START_LIMIT_MS = 1000;

/** The session rejects events until it has started, so they wait. */
export function limitWaitForStart(call: GptLiveCall) {
  call.stops.push(call.engine.world.clock.after(START_LIMIT_MS, () => sendWaitingEvents(call)));
}

function sendWaitingEvents(call: GptLiveCall) {
  const events = call.waitingEvents ?? [];
  call.waitingEvents = null;
  sendEvents(call, events);
}

function sendEvents(call: GptLiveCall, events: string[]) {
  if (call.phase !== 'open') return;
  if (call.waitingEvents) return void call.waitingEvents.push(...events);
  try {
    for (const event of events) call.peer?.send(event);
  } catch {
    showError(call, gptText('Could not send the voice update.'));
  }
}

const createSender =
  (type: TextEvent['type']) =>
  (call: GptLiveCall | null, text: string, delegationId: string | null = null) => {
    if (!call) return;
    const toEvent = (content: string): TextEvent => ({
      type,
      event_id: call.engine.world.createId(),
      delegation_id: delegationId,
      content,
    });
    sendEvents(
      call,
      contextChunks(text).map((content) => JSON.stringify(toEvent(content))),
    );
  };

/** Gives the model an instruction for its next reply. */
export const instructModel = createSender('session.instructions.append');
/** Tells the model something without asking it to speak. */
export const informModel = createSender('session.thinking.append');
/** Asks the model to tell the user something. */
export const makeModelSay = createSender('session.commentary.append');

/** `delegate` sends these notes to the service. */
export function addNote(call: GptLiveCall | null, text: string) {
  if (call) call.operational = [...call.operational, text].slice(-MAX_NOTES);
}

/** Only informs the model. Drops a waiting request `about` the same thing, also without a text. */
export function addOperationalContext(call: GptLiveCall | null, text: string, about?: string) {
  if (about) call?.waitingRequests.delete(about);
  if (!text) return;
  addNote(call, text);
  informModel(call, text);
}

/**
 * Asks the model to tell the user something. `about` is the id of a task's request to the user, such as an approval.
 * While the model is speaking, a text about that waits, as the user may still answer in the chat.
 */
export function announceOperationalEvent(
  call: GptLiveCall | null,
  text: string,
  about?: string,
  onSent?: () => void,
) {
  const say = () => {
    addNote(call, text);
    makeModelSay(call, withReplyLanguageText(text));
    onSent?.();
  };
  if (about) call?.waitingRequests.delete(about);
  if (about && call?.engine.state.snapshot().isModelSpeaking) call.waitingRequests.set(about, say);
  else say();
}

export function sayWaitingRequests(call: GptLiveCall) {
  for (const say of call.waitingRequests.values()) say();
  call.waitingRequests.clear();
}

/** When the user says or changes something, a running lookup is outdated. */
export function abortLookup(call: GptLiveCall | null) {
  if (!call) return;
  call.userRevision += 1;
  call.delegation?.abort();
}

function showTurns({ engine, fragments, startedAt, addedTurns }: GptLiveCall) {
  const typedAt = addedTurns.filter(({ role }) => role === 'user').map(({ timestamp }) => timestamp);
  const turns = [...transcriptTurns(fragments, startedAt.byService, typedAt), ...addedTurns];
  patch(engine.state, { turns: turns.sort((one, other) => one.timestamp - other.timestamp) });
}

/** The current time by the service's clock, which the transcripts also use. */
export const timeOfCall = ({ engine, startedAt }: GptLiveCall) =>
  startedAt.byService + engine.world.clock.now() - startedAt.byDevice;

type AddedTurn = Pick<LiveTurn, 'id' | 'role' | 'transcript' | 'isTyped' | 'timestamp'>;

export function addTurn(call: GptLiveCall, turn: AddedTurn) {
  call.addedTurns.push({ ...turn, interimTranscript: '', isActive: false, durationMs: 0 });
  showTurns(call);
}

function addTranscript(call: GptLiveCall, event: Record<string, unknown>) {
  call.fragments = appendFragment(call.fragments, event);
  showTurns(call);
}

export function handleChannelMessage(call: GptLiveCall, message: string) {
  if (call.phase === 'closed' || isReplaced(call)) return;
  const { state } = call.engine;
  const event = asRecord(parseJson(message));
  switch (event.type as ServerEvent['type']) {
    case 'session.started':
      return sendWaitingEvents(call);
    case 'error':
      return showError(
        call,
        gptText('A voice command was rejected. Check the chat before relying on the answer.'),
      );
    case 'session.input_transcript.delta': {
      const startMs = asNumber(event.start_ms);
      const endMs = asNumber(event.end_ms);
      if (startMs !== null && endMs !== null) {
        // After a pause, the user is saying something new.
        if (startMs - call.lastInputEndMs >= UTTERANCE_GAP_MS) abortLookup(call);
        call.lastInputEndMs = Math.max(call.lastInputEndMs, endMs);
      }
      return addTranscript(call, event);
    }
    case 'session.output_transcript.delta':
      addTranscript(call, event);
      return patch(state, { isWaiting: false });
    case 'session.input_audio.muted':
      return patch(state, { isMicMuted: true });
    case 'session.input_audio.unmuted':
      return patch(state, { isMicMuted: false });
  }
}
