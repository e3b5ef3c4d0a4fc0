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
import { markListAheadOfStored, visitOf } from '../conversation/conversation';
import type { Parcel } from '../send/parcel';
import { createReplyWriter, type ReplyWriter } from './replyWriter';

/**
 * idle → opening → streaming → idle. If the stream is lost: streaming → interrupted → (recovering →) streaming. Each
 * change creates a new object, by which asynchronous code notices it.
 */
export type TurnState = { status: 'idle' } | RunningState;

export type RunningState = Readonly<{
  /** "opening": the messages are shown, but not sent yet. "interrupted": the stream is lost, but the run may go on. */
  status: 'opening' | 'streaming' | 'interrupted' | 'recovering';
  turn: Turn;
  /** Null until the service has reported it. */
  runId: string | null;
}>;

/** A message and its reply. The object stays the same when the stream is replaced. Only `updateTurn` changes it. */
export type Turn = Readonly<{
  /** Agent mode starts "agent" turns. All others are "harness" turns. */
  kind: 'harness' | 'agent';
  replyId: string;
  reply: ReplyWriter;
  /** Undefined for a run that was found on the service. */
  parcel?: Parcel;
  startedAt: number;
  stream: StreamHandle | null;
  /** A run that is joined again repeats its events up to this one. */
  lastEventId: number;
  /** When the app last tried to reconnect, or 0. If the stream is lost soon after that, the next attempt waits. */
  lastRetryAt: number;
  resends: number;
  /** Whether the service has reported which model writes the reply. */
  hasModel: boolean;
  /** Whether the canvas has received a document of the reply. */
  openedCanvas: boolean;
  /** Whether the reply has a document that the canvas may open after the turn. */
  sawDocument: boolean;
  /** The run's reason for its end. */
  endedFor: string | null;
  /** The service's record of the run, once that has ended. */
  endedRun?: HarnessRunSummary;
}>;

/** Answers to a parked questionnaire. Their sender waits until the service has accepted them. */
export type AnswerInTurn = {
  question: Questionnaire;
  answers: QuestionnaireAnswers;
  onAccepted: () => void;
  /** Does nothing after `onAccepted`. */
  onFailed: (error: Error) => void;
};

export const MAX_RESENDS = 2;

export const IDLE: TurnState = { status: 'idle' };

export function activeTurnStateOf(chat: ChatSession) {
  const state = chat.turn.snapshot();
  return state.status === 'idle' ? undefined : state;
}

export const activeTurnOf = (chat: ChatSession) => activeTurnStateOf(chat)?.turn;
export const isRunning = (chat: ChatSession) => activeTurnStateOf(chat) !== undefined;
export const useIsRunning = (chat: ChatSession) => useStore(chat.turn, ({ status }) => status !== 'idle');

/** Whether a turn is running, and isn't waiting for the user or a connection. */
export function useIsWorking(chat: ChatSession) {
  const { isConnected } = useNetworkStatus();
  const isGoingOn = useStore(
    chat.turn,
    // While a reply is streaming there is a connection, even if the device reports none.
    ({ status }) => status === 'streaming' || (isConnected && status !== 'idle' && status !== 'interrupted'),
  );
  const isAsking = useStore(
    chat.interaction,
    // A run doesn't wait for questions that it has parked.
    ({ approvals, questionnaires }) => approvals.length > 0 || questionnaires.some(({ parked }) => !parked),
  );
  return isGoingOn && !isAsking;
}

export const isBusy = (chat: ChatSession) => isRunning(chat) || chat.preparation.isActive();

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
    // Without a parcel, the app has found the run on the service and is connecting to it.
    lastRetryAt: parcel ? 0 : Date.now(),
    resends: 0,
    hasModel: false,
    openedCanvas: false,
    sawDocument: false,
    endedFor: null,
  };
  markListAheadOfStored(visitOf(chat));
  chat.turn.set({ status: 'opening', turn, runId: null });
  chat.messages.append([...added, reply]);
  return turn;
}

export function setTurnState(chat: ChatSession, changes: Partial<Omit<RunningState, 'turn'>>) {
  chat.turn.set((state) => (state.status === 'idle' ? state : { ...state, ...changes }));
}

/** Only `endTurn` may call this. */
export const becomeIdle = (chat: ChatSession) => chat.turn.set(IDLE);

export const updateTurn = (turn: Turn, changes: Partial<Turn>) => void Object.assign(turn, changes);

export function followStream(chat: ChatSession, turn: Turn, stream: StreamHandle, kind = turn.kind) {
  updateTurn(turn, { kind, stream });
  setTurnState(chat, { status: 'streaming' });
}

export function abortStream(turn: Turn) {
  turn.stream?.abort();
  updateTurn(turn, { stream: null });
}
