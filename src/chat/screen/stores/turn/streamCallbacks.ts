import { ATTACHMENT_TYPES } from '@/attachments/data/messageAttachment';
import { currentDraftPhase } from '@/chat/activity/data/draftPhases';
import {
  type ArrivingMedia,
  applyHarnessMediaArrival,
  applyHarnessMediaToolStart,
  completeMediaToolsForKind,
  mediaKindFromToolName,
  resolveInlineMediaKind,
  withoutGeneratingMarkers,
} from '@/chat/activity/data/harnessMedia';
import { questionnaireFromAskToolInput } from '@/chat/activity/data/openQuestionnaire';
import {
  endAgentTool,
  isStillRunning,
  settleOpenTurnTools,
  startAgentTool,
  type ToolExecution,
  upsertTurnToolExecution,
} from '@/chat/activity/data/toolExecution';
import { attachmentSuggestsCanvasRecover } from '@/chat/messages/data/attachmentKinds';
import { asOneOf, asText } from '@/services/parse';
import type { HarnessDeliverable, HarnessFrame, StreamCallbacks } from '@/turns/data/turnTypes';
import type { ChatSession } from '../chatSession';
import { chatIdOf } from '../conversation/conversation';
import { canvasCode } from '../features/canvasCode';
import { reasonOf } from './cutShort';
import {
  closeApproval,
  openApproval,
  openQuestionnaire,
  openQuestionnaireOf,
  resolveQuestionnaire,
  showStatus,
} from './interaction';
import { completeTurn, failTurn } from './outcomes';
import { recordDelivery } from './recordDelivery';
import { activeTurnStateOf, type Turn, updateTurn } from './turn';

/**
 * The callbacks with which a stream updates its turn. `isJoined`: the stream has joined a run that was already active.
 * An aborted stream calls nothing more.
 */
export function createStreamCallbacks(chat: ChatSession, turn: Turn, isJoined: boolean): StreamCallbacks {
  const { reply } = turn;
  /** False while a stream that was joined again repeats earlier events. These only build up the reply's text again. */
  let isNewEvent = true;

  const changeTools = (change: (executions: ToolExecution[]) => ToolExecution[]) =>
    reply.change(({ toolExecutions = [] }) => ({ toolExecutions: change(toolExecutions) }));

  /** Removes the placeholder for an image, a video or music whose tool has ended without making any. */
  function removeMediaPlaceholder(toolName: string) {
    const kind = mediaKindFromToolName(toolName);
    const tools = chat.messages.getMessage(turn.replyId)?.toolExecutions ?? [];
    const isStillGenerating = (tool: ToolExecution) =>
      isStillRunning(tool) && mediaKindFromToolName(tool.toolName) === kind;
    if (!kind || tools.some(isStillGenerating)) return;
    reply.changeMedia((text) => withoutGeneratingMarkers(text, kind));
    reply.draw();
  }

  function addMedia(media: ArrivingMedia) {
    const kind = resolveInlineMediaKind(media);
    if (!kind) return;
    reply.changeMedia((text) => applyHarnessMediaArrival(text, media));
    showStatus(chat, null);
    changeTools((executions) => completeMediaToolsForKind(executions, kind));
  }

  /** Shows a file in the canvas or as an attachment. */
  function addDeliverable(deliverable: HarnessDeliverable) {
    const { openDeliverableInCanvas } = canvasCode.store();
    const source = {
      chatId: chatIdOf(chat),
      messageId: turn.replyId,
      runId: activeTurnStateOf(chat)?.runId ?? turn.replyId,
      eventId: turn.lastEventId,
    };
    if (openDeliverableInCanvas(deliverable, source)) {
      updateTurn(turn, { openedCanvas: true });
      return;
    }
    const { kind, url, name, mimeType = '', size } = deliverable;
    const type = asOneOf(ATTACHMENT_TYPES, kind) ?? 'file';
    // When the turn has ended, the canvas may still open this document.
    if (kind === 'doc' || attachmentSuggestsCanvasRecover({ type, name, mimeType }))
      updateTurn(turn, { sawDocument: true });
    addMedia(deliverable);
    reply.change(({ attachments = [] }) => ({
      attachments: [
        ...attachments.filter((attachment) => attachment.url !== url),
        { type, url, name, mimeType, size },
      ],
    }));
  }

  return {
    acceptEvent(id) {
      isNewEvent = id > turn.lastEventId;
      if (isNewEvent) updateTurn(turn, { lastEventId: id });
      return isNewEvent;
    },
    onToken(piece) {
      if (isNewEvent) showStatus(chat, null);
      reply.addText(piece);
    },
    onReasoningToken: reply.addReasoning,
    onComplete: (text) => completeTurn(chat, turn, text, isJoined),
    onError: (error) => failTurn(chat, turn, error, isJoined),

    onServerIds: (ids) => recordDelivery(chat, turn, ids),
    onServerStatus(status) {
      showStatus(chat, status);
      // A status such as "plan_drafting" means that the turn makes a plan.
      if (currentDraftPhase([status])) reply.change(() => ({ makesPlan: true }));
    },
    onHarnessFrame(frame) {
      // `onToken` receives these.
      if (frame.type === 'text_delta') return;
      const runId = activeTurnStateOf(chat)?.runId;
      if (runId) chat.followUps.handleFrame(frame, runId);
      if (frame.type === 'asset' && asText(frame.url)) addMedia(readAsset(frame));
      const reason = reasonOf(frame);
      if (reason) updateTurn(turn, { endedFor: reason });
    },
    onToolCall(call) {
      if (call.status === 'running') {
        // This tool's input contains the questions, which the run only reports a moment later, with an id.
        const announced = questionnaireFromAskToolInput(call.name, call.input);
        if (announced && !openQuestionnaireOf(chat)?.requestId) openQuestionnaire(chat, announced);
        reply.changeMedia((text) => applyHarnessMediaToolStart(text, call.name, call.input));
      }
      changeTools((executions) => upsertTurnToolExecution(executions, call));
      if (call.status !== 'running') removeMediaPlaceholder(call.name);
    },
    onDeliverable: addDeliverable,
    // The turn's next step begins, so the previous step's tools have ended.
    onRoute(route) {
      reply.change(({ harnessRoutes = [], toolExecutions }) => ({
        harnessRoutes: [...harnessRoutes, route],
        toolExecutions: settleOpenTurnTools(toolExecutions),
      }));
    },
    onModelUsed(model_used, info) {
      // The first model is shown until the service reports the final one.
      if (turn.hasModel && !info?.final) return;
      updateTurn(turn, { hasModel: true });
      reply.change(() => ({ model_used }));
    },
    onApproval: (approval) => openApproval(chat, approval),
    onApprovalResolved: (callId) => closeApproval(chat, callId),
    onQuestion: (questionnaire) => openQuestionnaire(chat, questionnaire),
    onQuestionResolved: (requestId, outcome) => resolveQuestionnaire(chat, requestId, outcome),
    onHarnessPlan: chat.plan.onPlan,
    onHarnessPlanHold: chat.plan.onPlanHold,

    // The rest is for agents only.
    onStatusChange: (agentStatus, agentStatusMessage = '') =>
      reply.change(() => ({ agentStatus, agentStatusMessage })),
    onToolStart: (tool) => changeTools((executions) => startAgentTool(executions, tool)),
    onToolEnd: (tool) => changeTools((executions) => endAgentTool(executions, tool)),
    onAuthRequired: (request) =>
      reply.change(({ authRequests = [] }) => ({
        authRequests: [...authRequests, { ...request, id: `auth-${Date.now()}`, status: 'pending' }],
      })),
  };
}

const readAsset = ({ kind, url, name, mime }: HarnessFrame): ArrivingMedia => ({
  kind: asText(kind) ?? undefined,
  url: asText(url) ?? '',
  name: asText(name) ?? undefined,
  mimeType: asText(mime) ?? undefined,
});
