import { getEffortDial } from '@/models/stores/effortDial';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { undefinedIfEmpty } from '@/services/undefinedIfEmpty';
import { openHarnessEventStream } from './eventStream';
import { buildHarnessChatBody, newTurnRequest, runStreamRequest } from './harnessRequest';
import { reduceTurn, startTurn } from './reduceTurn';
import type {
  ChatSendRequest,
  HarnessFrame,
  QuestionnaireReply,
  StreamHandle,
  TurnError,
  WireMessage,
} from './turnTypes';

export type VoiceTurnRequest = {
  message: string;
  chatId: string;
  clientUserMessageId: string;
  /** What is selected in the voice session. */
  context?: Pick<
    ChatSendRequest,
    'selectedProjectIds' | 'communityContextIds' | 'selectedMeetingIds' | 'selectedMeetingPeople'
  > &
    Pick<WireMessage, 'attachments'>;
  conversation: { role: 'user' | 'assistant'; content: string }[];
  questionnaireAnswer?: QuestionnaireReply;
  /** The run to join from its first event, if the turn has already begun. */
  runId?: string | null;
};

export type VoiceTurnError = TurnError & {
  willRetry: boolean;
  /** Whether the service may have received the turn. */
  requestDispatched: boolean;
};

export type VoiceTurnHandlers = {
  /** Receives each event of the run once, with the run's id as soon as that is known. */
  onFrame: (frame: HarnessFrame) => void;
  onRunId?: (runId: string) => void;
  onError?: (error: VoiceTurnError) => void;
};

export type HarnessTurnHandle = {
  /** Stops following the turn. The run itself continues. */
  detach: () => void;
  getRunId: () => string | null;
  getClientUserMessageId: () => string;
};

/** Starts a turn for live voice and follows its run. After a lost connection, it continues with the next event. */
export function startHarnessTurn(request: VoiceTurnRequest, handlers: VoiceTurnHandlers): HarnessTurnHandle {
  // The state of the whole turn, over all of its connections.
  let turn = startTurn(request.runId);
  let lastEventId = 0;
  /** The number of the next frame, if the service has sent one. */
  let pendingEventId: number | null = null;
  let failures = 0;
  let isDispatched = false;
  let isDetached = false;
  let stream: StreamHandle | undefined;
  let retry: ReturnType<typeof setTimeout> | undefined;

  function connect() {
    pendingEventId = null;
    stream = openHarnessEventStream(
      {
        acceptEvent,
        // `handleFrame` receives the text, too.
        onToken: () => {},
        onHarnessFrame: handleFrame,
        onComplete: handleEnd,
        onError: handleError,
      },
      (accessToken) => {
        const streamRequest = turn.runId
          ? runStreamRequest(accessToken, turn.runId, lastEventId + 1)
          : newTurnRequest(accessToken, buildVoiceBody(request));
        isDispatched = true;
        return streamRequest;
      },
      turn.runId,
    );
  }

  function acceptEvent(id: number) {
    // Accepts all events, because the request only asks for those after `lastEventId`.
    pendingEventId = id;
    return true;
  }

  function handleFrame(frame: HarnessFrame) {
    // The service sends this frame first when the run is joined again. It isn't an event of the run.
    if (frame.type === 'reattached') return;
    lastEventId = pendingEventId ?? lastEventId + 1;
    pendingEventId = null;
    failures = 0;
    turn = reduceTurn(turn, frame);
    if (frame.type === 'run' && turn.runId) handlers.onRunId?.(turn.runId);
    if (!isDetached) handlers.onFrame(turn.runId ? { ...frame, runId: turn.runId } : frame);
  }

  function handleEnd() {
    // Some streams end without a "done" frame, but the caller needs one.
    if (turn.status === 'running') handleFrame({ type: 'done', content: turn.text });
  }

  function handleError(error: TurnError) {
    // An "error" frame has already reported this.
    if (turn.status !== 'running') return;
    const willRetry = turn.runId !== null && !isPermanentFailure(error);
    if (willRetry) {
      retry = setTimeout(connect, Math.min(30_000, 1000 * 2 ** failures));
      failures += 1;
    }
    handlers.onError?.(Object.assign(error, { willRetry, requestDispatched: isDispatched }));
  }

  connect();
  return {
    detach() {
      isDetached = true;
      clearTimeout(retry);
      stream?.abort();
    },
    getRunId: () => turn.runId,
    getClientUserMessageId: () => request.clientUserMessageId,
  };
}

function buildVoiceBody(request: VoiceTurnRequest) {
  const { message, chatId, clientUserMessageId, context, conversation, questionnaireAnswer } = request;
  const userMessage: WireMessage = { role: 'user', content: message, attachments: context?.attachments };
  return {
    ...buildHarnessChatBody(
      { ...context, chatId, clientUserMessageId, questionnaireAnswer, messages: [userMessage] },
      getEffortDial(),
    ),
    origin: 'voice',
    conversationContext: undefinedIfEmpty(conversation),
  };
}
