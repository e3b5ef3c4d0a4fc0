/*
 * Cancels tasks and adds messages to them by computing a new state, a response for the voice model
 * and sometimes an effect, which is returned here but not carried out. Both tools take the named
 * task, or else the latest fitting one by voice, and a refusal returns the state as it came. An
 * accepted message is stored as undelivered in the task's `steers`, under its message id. If
 * delivery fails, `markSteerFailed` finds it by that id and takes it out again.
 */
import {
  changeTask,
  endTask,
  findNamedOrLatestTask,
  findTask,
  isByVoice,
  isLive,
  isLiveOrQueued,
  type ToolOutcome,
  toolError,
  type VoiceBridgeState,
  type VoiceFrameOutcome,
} from './bridgeState';
import { clip } from './texts';

// The voice model's tools to cancel a task, or to add something to it ("steer" it). The run of a "parked" task has
// ended with an open question.

const MAX_EARLY_STEERS = 20;

export function cancelTask(state: VoiceBridgeState, id: string | undefined, now: number): ToolOutcome {
  // The filter only applies without an id, so a named task may be one that wasn't started by
  // voice. With A running and B queued after it, a call without an id cancels B, the later of the
  // two in `tasks`.
  const task = findNamedOrLatestTask(state, id, (one) => isByVoice(one) && isLiveOrQueued(one));
  if (!task) return { state, response: toolError('There is no running or queued task to cancel.') };
  const { taskId, runId, title, status, parked } = task;
  // A task that the model has named may have ended.
  if (!isLiveOrQueued(task))
    return { state, response: toolError(`"${title}" already ${status}; nothing to cancel.`) };

  const accept = (message: string) => ({ status: 'ok', task_id: taskId, message });
  // A parked task can still have a run id, but that run has ended, so there is nothing to send
  // `cancel_run` to. It is ended below instead.
  if (runId && !parked) {
    // The task only counts as cancelled when its run confirms that.
    const response = accept(
      `Stopping "${title}". Whatever it already made is kept. You will be told when it has stopped.`,
    );
    // The state is unchanged, so the task stays active and the queue keeps waiting behind it.
    return { state, response, effect: { kind: 'cancel_run', taskId, runId } };
  }
  // This makes a changed copy. `status` and `parked` were read before it, so the checks below
  // still see how the task was when the call came in.
  const cancelled = endTask(state, task, { status: 'cancelled', completedAt: now });
  // If the task is just starting, `followTurn` cancels its run as soon as it begins.
  if (status !== 'queued' && !parked)
    return { state: cancelled, response: accept(`"${title}" is being stopped.`) };
  const message = parked
    ? `"${title}" was already paused and will not be continued. Its partial work is kept.`
    : `"${title}" was removed from the queue before it started.`;
  // Only a parked task, or a queued one without a run id, gets this far.
  return { state: cancelled, response: accept(message), effect: { kind: 'stop_following', taskId } };
}

type Addition = { taskId?: string; message?: string; messageId: string };

/** If the task is starting or queued, the message waits in `steers`. */
export function steerTask(state: VoiceBridgeState, addition: Addition): ToolOutcome {
  const content = addition.message?.trim();
  if (!content) return { state, response: toolError('Nothing to pass along — say what to tell the task.') };
  // Unlike `cancelTask`, this doesn't pick a queued task by itself. One can only be added to by
  // its id.
  const task = findNamedOrLatestTask(state, addition.taskId, (one) => isByVoice(one) && isLive(one));
  if (!task) {
    const message =
      'No task is running, so there is nothing to add to. If the user wants this done, call start_task with it as a new request.';
    return { state, response: toolError(message) };
  }

  const { taskId, runId, chatId, title, status, steers } = task;
  const { messageId } = addition;
  const respond = (outcome: string, message: string) => ({ status: outcome, task_id: taskId, message });
  // Prepared for both accepting branches. The refusals below must return `state`, or a message
  // that was turned down would stay in `steers`.
  const steered = changeTask(state, task, {
    steers: [...steers, { id: messageId, content, delivered: false }],
  });
  // There is no effect here, because a steer effect needs the ids of a run and a chat.
  if (!runId && (status === 'starting' || status === 'queued')) {
    // Counts what was there before this message: with 19 undelivered it becomes the 20th, and with
    // 20 it is refused.
    if (steers.filter(({ delivered }) => !delivered).length >= MAX_EARLY_STEERS)
      return {
        state,
        response: toolError(
          'The task is still starting and has many pending changes. Wait for it to start before adding more.',
        ),
      };
    const message =
      'The change is queued for this task and will be sent as soon as it starts. Do not restart the task or claim it has read the change yet.';
    return { state: steered, response: respond('queued', message) };
  }
  // The message stays marked as undelivered while the effect is on its way, so that
  // `markSteerFailed` can still find it.
  if (isLive(task) && runId && chatId) {
    const message = `Passed to "${title}". It picks this up at its next step and keeps everything it has already done. Tell the user in one short line; do not repeat their message back to them.`;
    return {
      state: steered,
      response: respond('ok', message),
      effect: { kind: 'steer', taskId, runId, chatId, messageId, content },
    };
  }
  const message = runId
    ? `"${title}" is already ${status} — it cannot take anything more. A change to a finished task is a new start_task.`
    : `"${title}" has not reached the assistant yet. Wait a moment and try again.`;
  return { state, response: respond('error', message) };
}

/** Removes the addition, and has the model tell the user. "gone": the task had already ended. */
export function markSteerFailed(
  state: VoiceBridgeState,
  taskId: string,
  messageId: string,
  why: 'gone' | 'error',
): VoiceFrameOutcome {
  const task = findTask(state, taskId);
  // A message that was delivered or already removed isn't found, so a late or repeated failure
  // changes nothing and isn't told to the user.
  const steer = task?.steers.find(({ id, delivered }) => id === messageId && !delivered);
  if (!task || !steer) return { state };
  const text =
    why === 'gone'
      ? `What the user just added did NOT reach "${task.title}" — that task had already finished. Tell them, and offer to run it as a new task with their change: "${clip(steer.content, 160)}".`
      : `What the user just added could not be delivered to "${task.title}" — the request failed. Tell them plainly and offer to try again.`;
  return {
    state: changeTask(state, task, { steers: task.steers.filter((one) => one !== steer) }),
    narration: { channel: 'spoken', taskId: task.taskId, text },
  };
}
