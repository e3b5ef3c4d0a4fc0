import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { asText } from '@/services/parse';
import type { HarnessFrame, QuestionnaireReply } from '@/turns/data/turnTypes';
import type { VoiceTurnError } from '@/turns/data/voiceTurn';
import { applyFrame } from '../machine/applyFrame';
import { type AnswerEffect, changeTask, endTask, isLive } from '../machine/bridgeState';
import { settledNote } from '../machine/narrations';
import { markStartFailed, restartWithAnswers } from '../machine/startTask';
import type { VoiceTask } from '../voiceTask';
import {
  applyOutcome,
  type Bridge,
  countUserTurns,
  releaseRun,
  runOf,
  stopFollowing,
  type TaskRun,
  taskOf,
} from './bridge';
import { sendEarlySteers } from './steers';

// Sends the tasks of a voice call to the assistant, and follows their progress. Each task is a turn in the chat, whose
// stream consists of events ("frames").
// A task's `clientTaskId` never changes, but its `taskId` becomes the run's id. `clientUserMessageId` is the turn's
// message, and `orderId` the same message in the outbox.

const LAST_FRAMES = ['done', 'error', 'timeout'];

const OUTAGE_NOTES = {
  unconfirmed:
    "The task's start could not be confirmed because the connection was lost. It may already be running. Do not start it again; check the chat or cancel this task before requesting a replacement.",
  retrying:
    'The task update connection was lost. The task may still be running; reconnecting to the same run. Do not claim completion or invent progress.',
  lost: 'Task updates are unavailable. The last known status may have changed; check the chat before claiming completion or retrying actions.',
};

/** The user has withdrawn the task's message in the chat, or declined its questions. */
function endWithdrawnTask(bridge: Bridge, task: VoiceTask) {
  const { state, world } = bridge;
  state.set((now) => endTask(now, task, { status: 'cancelled', completedAt: world.clock.now() }));
  bridge.startNextTaskSoon();
}

export function failStart(bridge: Bridge, taskId: string, reason: string) {
  stopFollowing(runOf(bridge, taskId));
  applyOutcome(bridge, markStartFailed(bridge.state.snapshot(), taskId, reason, bridge.world.clock.now()));
}

/** Never rejects: if it fails, a note tells the model. With `knownRunId`, only follows that run. */
export async function sendTask(
  bridge: Bridge,
  taskId: string,
  { questionnaireAnswer, knownRunId }: { questionnaireAnswer?: QuestionnaireReply; knownRunId?: string } = {},
) {
  const run = runOf(bridge, taskId);
  if (!run) return;
  run.waitingForChatSince = bridge.world.clock.now();
  const chatId = await run.chatId;
  run.waitingForChatSince = undefined;
  const task = taskOf(bridge, taskId);
  if (bridge.isClosed || task?.status !== 'starting') return;
  if (!chatId) return failStart(bridge, taskId, 'there is no chat to run it in');
  if (run.orderId && !bridge.world.orders.isInOutbox(run.orderId)) return endWithdrawnTask(bridge, task);

  const message = questionnaireAnswer
    ? currentIosUiText(turnTexts, 'Continue the task using my answers.')
    : task.request;
  const { conversation, context, clientUserMessageId } = run;
  const permanentId = task.clientTaskId;
  // Ignores events of the task's earlier turn.
  const ifCurrent = (handle: () => void) => {
    if (bridge.isClosed) releaseRun(bridge, run);
    else if (run.turn?.getClientUserMessageId() === clientUserMessageId) handle();
  };
  try {
    run.turn = bridge.world.startHarnessTurn(
      { message, chatId, conversation, context, clientUserMessageId, questionnaireAnswer, runId: knownRunId },
      {
        onFrame: (frame) => ifCurrent(() => handleFrame(bridge, permanentId, run, frame)),
        onError: (error) => ifCurrent(() => handleError(bridge, permanentId, run, error)),
      },
    );
  } catch (error) {
    failStart(bridge, taskId, (error instanceof Error && error.message) || 'The request could not be sent.');
  }
}

/** Sends the user's answers in a new turn, as the run that asked has ended. */
export function continueTask(bridge: Bridge, task: VoiceTask, run: TaskRun, answer: AnswerEffect) {
  stopFollowing(run);
  run.unconfirmedAnswer = undefined;
  run.clientUserMessageId = bridge.world.createId();
  bridge.state.set((state) => restartWithAnswers(state, task, answer));
  const { requestId, answers } = answer;
  return sendTask(bridge, task.clientTaskId, { questionnaireAnswer: { requestId, answers } });
}

/** If the user has answered a parked task in the chat, follows the run that continues it. If they declined, ends it. */
export async function followAnswerInChat(bridge: Bridge, task: VoiceTask) {
  const { clientTaskId, runId, chatId, pendingQuestion } = task;
  const run = runOf(bridge, clientTaskId);
  if (!run || !runId || !chatId || !pendingQuestion) return;
  if (bridge.world.isDismissed(pendingQuestion.requestId)) {
    bridge.call.addOperationalContext(settledNote(task), pendingQuestion.requestId);
    return endWithdrawnTask(bridge, task);
  }
  const knownRunId = await bridge.world.findRunOfAnswer(pendingQuestion.requestId, chatId);
  if (!knownRunId || knownRunId === runId || taskOf(bridge, clientTaskId) !== task) return;
  run.clientUserMessageId = bridge.world.createId();
  bridge.state.set((state) => restartWithAnswers(state, task, { runId }));
  await sendTask(bridge, clientTaskId, { knownRunId });
}

/** Whether the task's run has ended and left this question open. Such a task is "parked". */
export const isParkedOn = (task: VoiceTask | undefined, { requestId }: AnswerEffect) =>
  task?.parked === true && task.pendingQuestion?.requestId === requestId;

function handleFrame(bridge: Bridge, id: string, run: TaskRun, frame: HarnessFrame) {
  const { state, world, call } = bridge;
  const before = taskOf(bridge, id);
  if (before?.connectionError) {
    state.set((current) => changeTask(current, before, { connectionError: null }));
    call.addOperationalContext('Task updates are connected again.');
  }

  const requestedApproval = frame.type === 'approval_request' && asText(frame.callId);
  // Only what the user says after the request can be their answer.
  if (requestedApproval && !bridge.userTurnsAtRequest.has(requestedApproval))
    bridge.userTurnsAtRequest.set(requestedApproval, countUserTurns(bridge));
  const outcome = applyFrame(state.snapshot(), frame, id, world.clock.now());
  applyOutcome(bridge, outcome);
  const { started } = outcome;
  // The user may have cancelled the task before its run was known.
  if (started?.cancelOnStart) void world.cancelHarnessTurn({ runId: started.runId });
  else if (started) world.handOff(started.chatId);

  if (frame.type === 'run') void sendEarlySteers(bridge, id, run.earlySteers.splice(0));
  if (frame.type === 'question_resolved' && frame.outcome !== 'parked') run.unconfirmedAnswer = undefined;
  if (!LAST_FRAMES.includes(frame.type)) return;

  const { unconfirmedAnswer: answer } = run;
  const task = taskOf(bridge, id);
  run.unconfirmedAnswer = undefined;
  stopFollowing(run);
  // The run ended before it could use the answer.
  if (answer && task && isParkedOn(task, answer)) void continueTask(bridge, task, run, answer);
}

function handleError(
  bridge: Bridge,
  id: string,
  run: TaskRun,
  { message, httpStatus = 0, willRetry, requestDispatched }: VoiceTurnError,
) {
  const task = taskOf(bridge, id);
  if (!task || !isLive(task)) return;
  const isRefused = httpStatus >= 400 && httpStatus < 500;
  // The task has certainly not begun.
  if (!task.runId && (isRefused || !requestDispatched)) return failStart(bridge, id, message);

  const connectionError = OUTAGE_NOTES[!task.runId ? 'unconfirmed' : willRetry ? 'retrying' : 'lost'];
  bridge.state.set((state) => changeTask(state, task, { connectionError }));
  if (!task.connectionError) bridge.call.announceOperationalEvent(connectionError);
  if (!task.runId) void findOrStartRun(bridge, id, run);
}

/** After a lost request, the task may have begun. If `ensureRun` returns no run, it can't begin. */
async function findOrStartRun(bridge: Bridge, id: string, run: TaskRun) {
  const chatId = await run.chatId;
  if (!run.orderId || !chatId) return;
  const knownRunId = await bridge.world.orders.ensureRun(run.orderId, chatId);
  run.orderId = null;
  if (bridge.isClosed || taskOf(bridge, id)?.status !== 'starting') return;
  if (knownRunId) return sendTask(bridge, id, { knownRunId });
  failStart(bridge, id, 'The request could not be sent.');
}
