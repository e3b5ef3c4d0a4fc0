import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import { useStore } from '@/services/createStore';
import { useNetworkStatus } from '@/services/useNetworkStatus';
import type {
  HarnessRunSummary,
  Questionnaire,
  QuestionnaireAnswers,
  StreamHandle,
} from '@/turns/data/turnTypes';
import type { ChatSession } from '../chatSession';
import { goAhead, visitOf } from '../conversation/conversation';
import type { Parcel } from '../send/parcel';
import { createReplyWriter, type ReplyWriter } from './replyWriter';

/**
 *     idle → opening → streaming ⇄ interrupted → recovering → streaming …
 *
 * Each change makes a new state, so whoever has waited can tell whether theirs is still the current one.
 * `endTurn` is the only way back to idle.
 */
export type TurnState = { status: 'idle' } | RunningState;

export type RunningState = Readonly<{
  /** "opening": the messages show, but nothing has been sent. "interrupted": the stream is lost, not the run. */
  status: 'opening' | 'streaming' | 'interrupted' | 'recovering';
  turn: Turn;
  /** Null until the service has told it. */
  runId: string | null;
}>;

/** One exchange, over all the connections that it takes. What changes of it, `noteInTurn` changes. */
export type Turn = Readonly<{
  kind: 'harness' | 'agent';
  replyId: string;
  reply: ReplyWriter;
  /** What it was begun with. Absent for a run that was found on the service. */
  parcel?: Parcel;
  startedAt: number;
  stream: StreamHandle | null;
  /** What its run has told so far. A run that is joined again tells it once more. */
  lastEventId: number;
  /** When the loss of its stream was last followed by another. Zero: the next loss is the first again. */
  followedUpAt: number;
  /** How often its message has gone out again, because the service never got it. */
  resends: number;
  hasModel: boolean;
  openedCanvas: boolean;
  sawDocument: boolean;
  /** Its run has given a reason for its end. */
  endedFor: string | null;
  /** Once the service has told of its end. */
  endedRun?: HarnessRunSummary;
}>;

/** The answers to a parked questionnaire, whose sender waits until the service has taken them. */
export type AnswerInTurn = {
  question: Questionnaire;
  answers: QuestionnaireAnswers;
  accepted: () => void;
  /** Too late after `accepted`, and then harmless. */
  failed: (error: Error) => void;
};

/** A message that the service never got goes out again so often, whether its conversation is open or left. */
export const MOST_RESENDS = 2;

export const IDLE: TurnState = { status: 'idle' };

export function runningOf(chat: ChatSession) {
  const state = chat.turn.snapshot();
  return state.status === 'idle' ? undefined : state;
}

export const turnOf = (chat: ChatSession) => runningOf(chat)?.turn;
export const isRunning = (chat: ChatSession) => runningOf(chat) !== undefined;
export const useIsRunning = (chat: ChatSession) => useStore(chat.turn, ({ status }) => status !== 'idle');

/** Whether the running turn gets on by itself, and waits neither for the user nor for its line. */
export function useIsWorking(chat: ChatSession) {
  const { isConnected } = useNetworkStatus();
  const isGoingOn = useStore(
    chat.turn,
    // A reply that streams has a line, whatever the device makes of it.
    ({ status }) => status === 'streaming' || (isConnected && status !== 'idle' && status !== 'interrupted'),
  );
  const isAsking = useStore(
    chat.interaction,
    // A run leaves parked questions behind, and goes on.
    ({ approvals, questionnaires }) => approvals.length > 0 || questionnaires.some(({ parked }) => !parked),
  );
  return isGoingOn && !isAsking;
}

/** A turn runs, or a send is on its way to one. */
export const isBusy = (chat: ChatSession) => isRunning(chat) || chat.preparation.isActive();

/** Shows the messages of a turn, the last of which is its reply. */
export function beginTurn(
  chat: ChatSession,
  kind: Turn['kind'],
  added: ChatMessage[],
  reply: ChatMessage,
  parcel?: Parcel,
) {
  const turn: Turn = {
    kind,
    replyId: reply.id,
    reply: createReplyWriter(chat.messages, reply.id),
    parcel,
    startedAt: Date.now(),
    stream: null,
    lastEventId: 0,
    // A run that was found has only just been joined.
    followedUpAt: parcel ? 0 : Date.now(),
    resends: 0,
    hasModel: false,
    openedCanvas: false,
    sawDocument: false,
    endedFor: null,
  };
  goAhead(visitOf(chat));
  chat.turn.set({ status: 'opening', turn, runId: null });
  chat.messages.append([...added, reply]);
  return turn;
}

export function moveTurn(chat: ChatSession, changes: Partial<Omit<RunningState, 'turn'>>) {
  chat.turn.set((state) => (state.status === 'idle' ? state : { ...state, ...changes }));
}

/** For `endTurn` alone. */
export const becomeIdle = (chat: ChatSession) => chat.turn.set(IDLE);

/** What has happened in it so far. */
export const noteInTurn = (turn: Turn, news: Partial<Turn>) => void Object.assign(turn, news);

/** From here on this stream tells of the turn. */
export function followStream(chat: ChatSession, turn: Turn, stream: StreamHandle, kind = turn.kind) {
  noteInTurn(turn, { kind, stream });
  moveTurn(chat, { status: 'streaming' });
}

export function letGoOfStream(turn: Turn) {
  turn.stream?.abort();
  noteInTurn(turn, { stream: null });
}
