import { asAnyText, asOneOf } from '@/services/parse';
import {
  type AnswerEffect,
  changeTask,
  findTask,
  markApproval,
  type ToolOutcome,
  type ToolResponse,
  toolError,
  type VoiceTaskEffect,
} from '../machine/bridgeState';
import { cancelTask, steerTask } from '../machine/controls';
import { buildConversationContext } from '../machine/conversationContext';
import { taskResultResponse, taskStatusResponse } from '../machine/lookups';
import { respondToTask } from '../machine/respondToTask';
import { startTask } from '../machine/startTask';
import {
  VOICE_CANCEL_TASK_TOOL,
  VOICE_RESPOND_TO_TASK_TOOL,
  VOICE_START_TASK_TOOL,
  VOICE_STEER_TASK_TOOL,
  VOICE_TASK_KINDS,
  VOICE_TASK_RESULT_TOOL,
  VOICE_TASK_STATUS_TOOL,
} from '../voiceTaskTools';
import { titleOrTask } from '../voiceWork';
import { type Bridge, countUserTurns, runOf, stopFollowing, taskOf } from './bridge';
import { continueTask, isParkedOn, sendTask } from './followTurn';
import { sendSteer } from './steers';

// The tools by which the model of a voice call starts and controls tasks for the assistant. A tool may change the list
// of tasks, and have an `effect`: what to do then, such as sending an answer to the service. A task also has:
// - an order: what the outbox stores of it until the assistant has begun
// - a run (`runOf`), with its `turn` in the chat once the task has been sent

export const CALL_ENDED = toolError('The voice session ended.');
const NOT_STOPPED = 'The task could not be stopped. Please try again.';

const USER_HAS_NOT_ANSWERED = toolError(
  'The user has said nothing since this was asked, so it is not allowed yet. Ask them, wait for their answer, and call again.',
);

/** The model may react to the user's speech up to this long before the transcript arrives. */
const TRANSCRIPT_LAG_MS = 3000;

/** Without new words of the user, the model would be approving its own question. */
function hasUserSpokenSince(bridge: Bridge, callId: string) {
  const { clock } = bridge.world;
  const hasSpoken = () => countUserTurns(bridge) > (bridge.userTurnsAtRequest.get(callId) ?? 0);
  const deadline = clock.now() + TRANSCRIPT_LAG_MS;
  return new Promise<boolean>((resolve) => {
    const check = () => {
      if (hasSpoken() || bridge.isClosed || clock.now() >= deadline) resolve(hasSpoken());
      else clock.after(100, check);
    };
    check();
  });
}

/** After a failure, tries again once the device is online. */
async function openChat({ call, world }: Bridge) {
  const open = () => call.ensureChatId().catch(() => null);
  return (await open()) ?? world.untilOnline().then(open);
}

type Tool = (bridge: Bridge, args: Record<string, unknown>) => ToolResponse | Promise<ToolResponse>;

export const TASK_TOOLS: Record<string, Tool> = {
  [VOICE_START_TASK_TOOL](bridge, args) {
    const { call, world, state } = bridge;
    const clientUserMessageId = world.createId();
    const taskId = `voice-${clientUserMessageId}`;
    const requested = {
      request: asAnyText(args.request) ?? '',
      title: titleOrTask(asAnyText(args.title)),
      kind: asOneOf(VOICE_TASK_KINDS, args.kind) ?? undefined,
    };
    const outcome = startTask(state.snapshot(), requested, world.clock.now(), taskId);
    const accepted = findTask(outcome.state, taskId);
    if (accepted) {
      // The order contains the conversation up to now, even if the task starts later.
      const order = {
        conversation: buildConversationContext(call.getTurns()),
        context: call.getContext && JSON.parse(JSON.stringify(call.getContext() ?? {})),
      };
      world.orders.accept(clientUserMessageId, accepted.request, order);
      const chatId = openChat(bridge);
      void chatId.then((id) => world.orders.setChat(clientUserMessageId, id));
      const run = { ...order, clientUserMessageId, orderId: clientUserMessageId, chatId, earlySteers: [] };
      bridge.runs.set(taskId, run);
    }
    state.set(outcome.state);
    if (outcome.effect) void sendTask(bridge, taskId);
    return outcome.response;
  },

  [VOICE_TASK_STATUS_TOOL]: ({ state, world }, args) =>
    taskStatusResponse(state.snapshot(), asAnyText(args.task_id), world.clock.now()),

  [VOICE_TASK_RESULT_TOOL]: ({ state, world }, args) =>
    taskResultResponse(state.snapshot(), asAnyText(args.task_id), world.clock.now()),

  async [VOICE_RESPOND_TO_TASK_TOOL](bridge, args) {
    const computeOutcome = () =>
      respondToTask(bridge.state.snapshot(), {
        taskId: asAnyText(args.task_id),
        requestId: asAnyText(args.request_id),
        decision: asAnyText(args.decision),
        answers: args.answers,
        skip: args.skip === true,
      });
    // Only a trial, as the task may change until the user has spoken.
    const { effect } = computeOutcome();
    if (effect?.kind === 'answer_approval' && effect.decision === 'allow') {
      const hasAnswered = await hasUserSpokenSince(bridge, effect.callId);
      if (bridge.isClosed) return CALL_ENDED;
      if (!hasAnswered) return USER_HAS_NOT_ANSWERED;
    }
    return applyOperation(bridge, computeOutcome());
  },

  async [VOICE_CANCEL_TASK_TOOL](bridge, args) {
    const { state, world } = bridge;
    const namedId = asAnyText(args.task_id);
    // Without an id, takes a task that is just starting, or else the latest (`cancelTask`).
    const task = namedId
      ? taskOf(bridge, namedId)
      : state.snapshot().tasks.find(({ status }) => status === 'starting');
    const run = task?.status === 'starting' ? runOf(bridge, task.taskId) : undefined;
    if (run?.turn) {
      // There is no run id yet, but the service can identify the turn by its message.
      const isStopped = await world.cancelHarnessTurn({ clientUserMessageId: run.clientUserMessageId });
      if (bridge.isClosed) return CALL_ENDED;
      if (!isStopped) return toolError(NOT_STOPPED);
      // The run's end may arrive before the response.
      if (task && taskOf(bridge, task.taskId)?.status === 'cancelled')
        return { status: 'ok', task_id: task.taskId, message: `"${task.title}" is being stopped.` };
    }
    const outcome = cancelTask(state.snapshot(), task?.clientTaskId ?? namedId, world.clock.now());
    // Unless a run has to stop first, the next task can start.
    if (outcome.effect?.kind !== 'cancel_run') bridge.startNextTaskSoon();
    return applyOperation(bridge, outcome);
  },

  [VOICE_STEER_TASK_TOOL](bridge, args) {
    const messageId = bridge.world.createId();
    const outcome = steerTask(bridge.state.snapshot(), {
      taskId: asAnyText(args.task_id),
      message: asAnyText(args.message),
      messageId,
    });
    const { status, task_id } = outcome.response;
    if (status === 'queued') runOf(bridge, String(task_id))?.earlySteers.push(messageId);
    return applyOperation(bridge, outcome);
  },
};

/** If sending the `effect` to the service fails, undoes the change. */
async function applyOperation(
  bridge: Bridge,
  { state, response, effect }: ToolOutcome,
): Promise<ToolResponse> {
  const before = taskOf(bridge, effect?.taskId);
  const after = findTask(state, effect?.taskId);
  bridge.state.set(state);
  const failure = effect && (await sendEffect(bridge, effect));
  if (bridge.isClosed) return CALL_ENDED;
  if (!failure) return response;

  const current = taskOf(bridge, effect.taskId);
  // Restores the task, unless it has changed since.
  const rollsBackItself = effect.kind === 'steer' || effect.kind === 'answer_approval';
  if (!rollsBackItself && before && current && current === after)
    bridge.state.set((now) => changeTask(now, current, before));
  return toolError(failure);
}

/** Returns the reason if that fails. */
async function sendEffect(bridge: Bridge, effect: VoiceTaskEffect): Promise<string | undefined> {
  const { world } = bridge;
  switch (effect.kind) {
    case 'answer_approval': {
      const { chatId, runId, callId, decision } = effect;
      const { ok, gone } = await world.answerApproval({ chatId, runId, callId, decision });
      if (ok) return;
      // `gone`: the run no longer waits for this answer.
      if (gone) return 'That was settled already. Check the task status before you tell the user.';
      const task = taskOf(bridge, effect.taskId);
      // Other approvals may have been answered meanwhile.
      if (task) bridge.state.set((now) => changeTask(now, task, markApproval(task, callId, false)));
      return 'The approval was not delivered. Please try again.';
    }
    case 'answer_question':
      return sendAnswer(bridge, effect);
    case 'cancel_run':
      return (await world.cancelHarnessTurn({ runId: effect.runId })) ? undefined : NOT_STOPPED;
    case 'steer':
      return sendSteer(bridge, effect);
    case 'stop_following':
      stopFollowing(runOf(bridge, effect.taskId));
  }
}

async function sendAnswer(bridge: Bridge, answer: AnswerEffect) {
  const { taskId, chatId, runId, requestId, answers } = answer;
  const before = taskOf(bridge, taskId);
  // The run of a parked task has ended, so it can't receive the answer.
  const { ok, gone } = before?.parked
    ? { ok: false, gone: true }
    : await bridge.world.answerQuestion({ chatId, runId, requestId, answers });
  const task = taskOf(bridge, taskId);
  const run = runOf(bridge, taskId);
  if (bridge.isClosed) return;

  const hasRunEnded = gone || task?.parked;
  if (task && run && hasRunEnded) {
    // The answer starts a new run, but only if the task still waits for it.
    if (task !== before && !isParkedOn(task, answer))
      return 'The task changed while the answer was being sent. Check its status before answering again.';
    await continueTask(bridge, task, run, answer);
    return;
  }
  if (!ok) return 'The answer was not delivered. Please try again.';
  // If the run ends without using the answer, a new run gets it.
  if (run && task?.pendingQuestion?.requestId === requestId) run.unconfirmedAnswer = answer;
}
