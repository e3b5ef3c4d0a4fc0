import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { asNumber, asText } from '@/services/parse';
import { busyChatError } from './busyChat';
import { publishDocumentChange } from './documentChanges';
import { readApproval, readDeliverable, readDocumentChange, readRoute, readToolCall } from './harnessRecords';
import { normalizeHarnessQuestions } from './normalizeHarnessQuestions';
import { parseHarnessTodos } from './parseHarnessTodos';
import { contentOf, type HarnessTurn, reduceTurn } from './reduceTurn';
import type { HarnessDeliverable, HarnessFrame, StreamCallbacks } from './turnTypes';

export type HarnessStreamState = {
  turn: HarnessTurn;
  /** Whether the turn has ended, or its reader has stopped. Then, nothing more is reported. */
  isOver: boolean;
};

/** After a reconnect, the caller builds the reply anew. Of the frames that it knows, it only needs these. */
const TEXT_FRAMES = ['text_delta', 'reasoning_delta'];

/**
 * Updates a turn's state with one event ("frame") of its stream, and calls the callback for its type, such as `onToken`
 * for "text_delta". `complete` ends the stream. `isNew` is false if the frame was reported before a reconnect.
 */
export function applyHarnessFrame(
  frame: HarnessFrame,
  state: HarnessStreamState,
  callbacks: StreamCallbacks,
  complete: () => void,
  isNew = true,
) {
  if (state.isOver) return;
  state.turn = reduceTurn(state.turn, frame);
  if (!isNew && !TEXT_FRAMES.includes(frame.type)) return;
  callbacks.onHarnessFrame?.(frame);
  // Any callback may have stopped the stream.
  if (state.isOver || !Object.hasOwn(frameHandlers, frame.type)) return;
  frameHandlers[frame.type]?.(frame, callbacks, state, complete);
}

type FrameHandler = (
  frame: HarnessFrame,
  callbacks: StreamCallbacks,
  state: HarnessStreamState,
  complete: () => void,
) => void;

const handleToolCall: FrameHandler = (frame, { onToolCall }) => onToolCall?.(readToolCall(frame));

const handleDeliverable =
  (kind: HarnessDeliverable['kind']): FrameHandler =>
  (frame, { onDeliverable }) => {
    const deliverable = readDeliverable(frame, kind);
    if (deliverable) onDeliverable?.(deliverable);
  };

/** By the frame's type. All other frames only reach `onHarnessFrame`. */
const frameHandlers: Record<string, FrameHandler> = {
  run(frame, { onServerIds }, { turn }) {
    const assistantMessageId = asText(frame.assistantMessageId);
    onServerIds?.({ chatId: asText(frame.chatId), assistantMessageId, runId: turn.runId });
  },
  text_delta(frame, { onToken }) {
    const content = contentOf(frame);
    if (content) onToken(content);
  },
  reasoning_delta(frame, { onReasoningToken }) {
    const content = contentOf(frame);
    if (content) onReasoningToken?.(content);
  },
  agent_status(frame, { onServerStatus }) {
    const status = asText(frame.message) ?? asText(frame.status);
    if (status) onServerStatus?.(status);
  },
  tool_start: handleToolCall,
  tool_end: handleToolCall,
  route(frame, { onRoute, onModelUsed }, state) {
    const route = readRoute(frame);
    if (!route) return;
    onRoute?.(route);
    if (!state.isOver) onModelUsed?.(route.model);
  },

  doc: handleDeliverable('doc'),
  image: handleDeliverable('image'),
  file: handleDeliverable('file'),
  canvas(frame, ...rest) {
    const change = readDocumentChange(frame);
    if (change) publishDocumentChange(change);
    else handleDeliverable('canvas')(frame, ...rest);
  },

  approval_request(frame, { onApproval }) {
    const approval = readApproval(frame);
    if (approval) onApproval?.(approval);
  },
  approval_resolved(frame, { onApprovalResolved }) {
    const callId = asText(frame.callId);
    if (callId) onApprovalResolved?.(callId);
  },
  question(frame, { onQuestion }) {
    const requestId = asText(frame.requestId) ?? asText(frame.request_id);
    const questions = normalizeHarnessQuestions(frame.questions);
    if (!requestId || questions.length === 0) return;
    const askedAt = asText(frame.askedAt) ?? undefined;
    onQuestion?.({ requestId, questions, askedAt, windowMs: asNumber(frame.windowMs) ?? undefined });
  },
  question_resolved(frame, { onQuestionResolved }) {
    const requestId = asText(frame.requestId);
    // If `outcome` is missing, `answered` says whether the user has answered.
    const outcome = asText(frame.outcome) ?? (frame.answered === false ? 'assumed' : 'answered');
    if (requestId) onQuestionResolved?.(requestId, outcome);
  },

  plan: (frame, { onHarnessPlan }) => onHarnessPlan?.(parseHarnessTodos(frame.todos)),
  plan_hold: (frame, { onHarnessPlanHold }) => onHarnessPlanHold?.(frame.state === 'held'),

  error(frame, { onError }) {
    if (frame.kind === 'busy') return onError(busyChatError());
    onError(new Error(asText(frame.message) ?? currentIosUiText(chatTexts, 'The turn could not finish.')));
  },
  done(frame, { onModelUsed }, _state, complete) {
    const model = asText(frame.modelUsed);
    if (model) onModelUsed?.(model, { final: true });
    complete();
  },
};
