/*
 * Decides what becomes of a task that the voice model asks for: it is refused, recognised as a
 * repeat, started or queued. The functions do no sending themselves; they return the next state
 * together with a response, a narration or an effect for the caller to carry out. At most one task
 * is meant to run at a time: activeTaskId names it, and queue holds the ids of those that wait,
 * whose records are already in tasks. When the running one is over, promoteQueued moves the oldest
 * of them into its place.
 */
import type { VoiceTask } from '../voiceTask';
import {
  type AnswerEffect,
  activeTaskOf,
  changeTask,
  endTask,
  findTask,
  isByVoice,
  isLive,
  isLiveOrQueued,
  newTask,
  type ToolOutcome,
  type ToolResponse,
  toolError,
  type VoiceBridgeState,
  type VoiceFrameOutcome,
  type VoiceTaskEffect,
} from './bridgeState';
import { oneLine } from './texts';

/**
 * Counts the waiting tasks only, not the running one.
 */
const MAX_QUEUE = 3;
const RECENT_COMPLETED_VOICE_TASK_MS = 300_000;

/**
 * "Book  a Table" and "book a table" give the same key, but a different word or punctuation mark
 * makes another request.
 */
const normalizeVoiceTaskRequest = (request: string) => oneLine(request).toLowerCase();

/** Models sometimes repeat a tool call, but the task must run only once. */
function findMatchingVoiceTask(tasks: VoiceTask[], request: string, now: number) {
  const key = normalizeVoiceTaskRequest(request);
  // Five minutes after completion, the same words count as a new request again. A failed task
  // doesn't pass, so the user can retry it at once.
  const hasJustFinished = ({ status, completedAt }: VoiceTask) =>
    status === 'completed' && completedAt !== null && now - completedAt <= RECENT_COMPLETED_VOICE_TASK_MS;
  // New tasks are appended, so searching from the end finds the latest match.
  return tasks.findLast(
    (task) =>
      isByVoice(task) &&
      normalizeVoiceTaskRequest(task.request) === key &&
      (isLiveOrQueued(task) || hasJustFinished(task)),
  );
}

function repeatResponse(
  { activeTaskId }: VoiceBridgeState,
  { status, taskId, title }: VoiceTask,
): ToolResponse {
  if (status === 'completed') {
    const message =
      'Already finished. The result is in the chat. Do not call start_task again. Tell the user it is done.';
    return { status, task_id: taskId, title, message };
  }
  // Other states, such as running or awaiting_approval, are reported to the model simply as
  // 'started'.
  return {
    status: status === 'queued' || status === 'starting' ? status : 'started',
    task_id: taskId,
    title,
    active_task_id: activeTaskId,
    message: 'Already underway. Do not call start_task again. Do not announce again.',
  };
}

function findRunningTask(state: VoiceBridgeState) {
  const active = activeTaskOf(state);
  // An active task that is no longer live counts as none, so it doesn't hold up the next one.
  return active && isLive(active) ? active : null;
}

export function startTask(
  state: VoiceBridgeState,
  requested: { request: string; title: string; kind?: string },
  now: number,
  taskId: string,
): ToolOutcome {
  const request = requested.request.trim();
  const title = requested.title.trim() || 'Task';
  if (!request)
    return {
      state,
      response: toolError('The request was empty. Restate what the user wants and call start_task again.'),
    };
  // Checked before the queue limit, so a repeated call is told about its task even when the queue
  // is full.
  const match = findMatchingVoiceTask(state.tasks, request, now);
  if (match) return { state, response: repeatResponse(state, match) };

  const runningTask = findRunningTask(state);
  const status = runningTask ? 'queued' : 'starting';
  // The record is added for queued tasks too, because promoteQueued looks it up by id. If the
  // queue turns out to be full, the old state is returned and this list is dropped.
  const tasks = [
    ...state.tasks,
    newTask(taskId, now, { title, request, kind: requested.kind, origin: 'voice', status }),
  ];
  if (!runningTask) {
    const message =
      'Accepted and starting; the server has not confirmed execution yet. Do not announce again if you already acknowledged the request. You will be told when it needs the user or when it is done.';
    // activeTaskId has to change together with the send effect. Otherwise a second request would
    // find no running task and start as well.
    return {
      state: { ...state, tasks, activeTaskId: taskId },
      response: { status, task_id: taskId, title, message },
      effect: { kind: 'send', taskId },
    };
  }

  const active = { active_task_id: runningTask.taskId, active_title: runningTask.title };
  // With one task running and three waiting, the next request gets 'busy' and leaves the state as
  // it was.
  if (state.queue.length >= MAX_QUEUE) {
    const message = `The assistant is already working on "${runningTask.title}" and ${MAX_QUEUE} more are waiting. Tell the user, and offer to cancel one before adding another.`;
    return { state, response: { status: 'busy', ...active, queued: state.queue.length, message } };
  }
  const queue = [...state.queue, taskId];
  const message = `Queued behind "${runningTask.title}". It starts automatically when that finishes. Tell the user briefly; offer to cancel the running one if they would rather.`;
  // The position counts from 1 and includes the new task: the first one to wait gets 1.
  return {
    state: { ...state, tasks, queue },
    response: { status, task_id: taskId, title, position: queue.length, ...active, message },
  };
}

/** Starts the oldest queued task, unless another one is active. */
export function promoteQueued(
  state: VoiceBridgeState,
  now: number,
): { state: VoiceBridgeState; effect?: VoiceTaskEffect } {
  const [taskId, ...queue] = state.queue;
  const task = findTask(state, taskId);
  if (!task || findRunningTask(state)) return { state };
  // A queue of [a, b] makes a active and leaves [b]. startedAt is set now, so the time spent
  // waiting doesn't count. The two fields after the spread must stay there to override the old
  // values.
  return {
    state: {
      ...changeTask(state, task, { status: 'starting', startedAt: now }),
      activeTaskId: task.taskId,
      queue,
    },
    effect: { kind: 'send', taskId: task.taskId },
  };
}

export function markStartFailed(
  state: VoiceBridgeState,
  taskId: string,
  error: string,
  now: number,
): VoiceFrameOutcome {
  const task = findTask(state, taskId);
  // A failure reported for a task that is no longer live changes nothing and is not narrated.
  if (!task || !isLive(task)) return { state };
  return {
    state: endTask(state, task, { status: 'failed', error, completedAt: now }),
    narration: {
      channel: 'spoken',
      taskId: task.taskId,
      text: `The task "${task.title}" could not start: ${error}`,
    },
    hasEnded: true,
  };
}

/** Continues a task whose run has ended with an open question. A new run gets the user's answers. */
export const restartWithAnswers = (
  state: VoiceBridgeState,
  task: VoiceTask,
  { runId }: Pick<AnswerEffect, 'runId'>,
): VoiceBridgeState => ({
  ...changeTask(state, task, {
    status: 'starting',
    parked: false,
    runId: null,
    pendingQuestion: null,
    laterQuestions: [],
    previousRunIds: [...task.previousRunIds, runId],
    reason: null,
    completedAt: null,
    connectionError: null,
  }),
  activeTaskId: task.taskId,
});
