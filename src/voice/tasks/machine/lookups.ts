/*
 * Answers questions about tasks from the state, without changing it. Both exported functions pass
 * a reader's response through `asLookup`, so errors carry the same operation fields as successes.
 * Status covers one named task or all of them, as a report for each and a summary in words, while
 * a result comes from a single task that has ended. The caller supplies the time, which is used
 * for the elapsed seconds.
 */
import { undefinedIfEmpty } from '@/services/undefinedIfEmpty';
import { isWaitingStatus, type VoiceTask, type VoiceTaskStatus } from '../voiceTask';
import { liveOperationInstruction } from '../voiceTaskInstructions';
import { VOICE_TASK_RESULT_TOOL, VOICE_TASK_STATUS_TOOL } from '../voiceTaskTools';
import {
  findNamedOrLatestTask,
  findTask,
  isByVoice,
  isLiveOrQueued,
  openApprovals,
  type ToolResponse,
  toolError,
  type VoiceBridgeState,
} from './bridgeState';
import { clip, deliverableName, lastSegment, truncate } from './texts';

// Writes the responses when the voice model asks for the status or the result of a task.

const RESULT_TEXT_CHARS = 12_000;
const REQUEST_CHARS = 1200;

/**
 * The response is spread first, so a field of the same name in it can't replace these three.
 */
const asLookup = (operation: string, response: ToolResponse): ToolResponse => ({
  ...response,
  operation,
  read_only: true,
  instruction: liveOperationInstruction(operation),
});

export const taskStatusResponse = (state: VoiceBridgeState, taskId: string | undefined, now: number) =>
  asLookup(VOICE_TASK_STATUS_TOOL, readTaskStatus(state, taskId, now));

export const taskResultResponse = (state: VoiceBridgeState, taskId: string | undefined, now: number) =>
  asLookup(VOICE_TASK_RESULT_TOOL, readTaskResult(state, taskId, now));

/**
 * Null until the task has started, also if it was cancelled while queued. The end time stops the
 * count, and a start later than `now` gives 0. Started at 1000 and read at 5600, a running task
 * gives 4.6, rounded to 5.
 */
const elapsedSeconds = ({ startedAt, completedAt }: VoiceTask, now: number) =>
  startedAt === null ? null : Math.max(0, Math.round(((completedAt ?? now) - startedAt) / 1000));

/**
 * Each phrase must read well after "is", as in `"Tides" is still running (5s)`.
 */
function describeStatus(task: VoiceTask, now: number) {
  const { currentStep, pendingQuestion, error } = task;
  const seconds = elapsedSeconds(task, now);
  const elapsed = seconds === null ? '' : ` (${seconds}s)`;
  const files = task.deliverables.length;
  // All phrases are built before one is picked, so each must cope with a task in another status,
  // such as one without a pending question. The `Record` type makes a new status a type error
  // until it has a phrase.
  const phrases: Record<VoiceTaskStatus, string> = {
    queued: 'waiting to start',
    starting: 'starting',
    running: `running${elapsed}${currentStep ? `, currently ${currentStep}` : ''}`,
    awaiting_approval: `waiting for the user's approval: ${openApprovals(task)
      .map(({ summary }) => summary)
      .join('; ')}`,
    awaiting_question: `waiting for the user to answer: ${pendingQuestion?.questions.map(({ question }) => question).join(' ') ?? 'a question'}`,
    completed: `finished${elapsed}${files > 0 ? `, produced ${files} ${files === 1 ? 'file' : 'files'}` : ''}`,
    failed: error ? `failed: ${error}` : 'failed',
    cancelled: 'cancelled',
  };
  return phrases[task.status];
}

function readTaskStatus(state: VoiceBridgeState, taskId: string | undefined, now: number): ToolResponse {
  const named = findTask(state, taskId);
  // Only an id that matches nothing is an error. Without one, every task is reported, including
  // those that have ended or weren't started by voice.
  if (taskId && !named)
    return toolError(
      `No task with id "${taskId}" in this session. Call get_task_status with no task_id to list them.`,
    );
  const tasks = named ? [named] : state.tasks;
  return { status: 'ok', tasks: tasks.map((task) => reportTask(task, now)), summary: summarize(tasks, now) };
}

function reportOpenRequest(task: VoiceTask) {
  const { status, pendingQuestion } = task;
  // Open approvals go before a question, in the same order as `withRequests` sets the status. Of
  // two approvals, the first is the request itself and the second goes in `others`.
  const [first, ...others] = openApprovals(task).map(({ callId, summary }) => ({
    kind: 'approval',
    request_id: callId,
    prompt: summary,
  }));
  if (first) return { ...first, others: undefinedIfEmpty(others) };
  // A question only counts while the status says that the task waits for it.
  if (status !== 'awaiting_question' || !pendingQuestion) return null;
  const questions = pendingQuestion.questions.map(({ question, options }) => ({ question, options }));
  return { kind: 'question', request_id: pendingQuestion.requestId, questions };
}

const reportTask = (task: VoiceTask, now: number) => ({
  task_id: task.taskId,
  title: task.title,
  request: clip(task.request, REQUEST_CHARS),
  origin: task.origin,
  status: task.status,
  elapsed_s: elapsedSeconds(task, now),
  current_step: task.currentStep,
  checklist: undefinedIfEmpty(task.todos.map(({ content, status }) => ({ label: content, status }))),
  awaiting: reportOpenRequest(task),
  deliverables: undefinedIfEmpty(task.deliverables.map(deliverableName)),
  deliverable_details: task.deliverables.map(({ title, kind, path, mime }) => ({ title, kind, path, mime })),
  added_by_user: undefinedIfEmpty(
    task.steers.map(({ content, delivered }) => ({ text: clip(content, 200), taken_in: delivered })),
  ),
  error: task.error,
  connection: task.connectionError ? 'disconnected' : 'connected',
  status_note: task.connectionError ?? undefined,
  parked: task.parked || undefined,
});

/**
 * The counts cover tasks by voice, but the warning about updates looks at all given tasks. If none
 * is by voice, "Latest" names the last of the others and no counts appear. Cancelled tasks aren't
 * counted either.
 */
function summarize(tasks: VoiceTask[], now: number) {
  const voiceTasks = tasks.filter(isByVoice);
  const latest = voiceTasks.at(-1) ?? tasks.at(-1);
  if (!latest) return 'No tasks have been started in this session.';

  const waiting = voiceTasks.filter(({ status }) => isWaitingStatus(status)).length;
  const countTasks = (word: string, statuses: VoiceTaskStatus[]) => {
    const count = voiceTasks.filter(({ status }) => statuses.includes(status)).length;
    // A count of zero gives `false`, which the filter at the end drops together with its sentence.
    return count > 0 && `${count} ${word}.`;
  };
  return [
    tasks.some(({ connectionError }) => connectionError) &&
      'Updates are unavailable for some tasks. Those statuses are last known, not confirmed current outcomes.',
    waiting > 0 && `${waiting === 1 ? 'One task is' : `${waiting} tasks are`} waiting on the user.`,
    countTasks('running', ['starting', 'running']),
    countTasks('queued', ['queued']),
    countTasks('finished', ['completed']),
    countTasks('failed', ['failed']),
    `Latest: "${latest.title}" is ${describeStatus(latest, now)}.`,
  ]
    .filter(Boolean)
    .join(' ');
}

/**
 * Partial text counts too, so a task that is still running can pass this.
 */
const hasResult = ({ text, deliverables }: VoiceTask) => text.trim() !== '' || deliverables.length > 0;

function readTaskResult(state: VoiceBridgeState, taskId: string | undefined, now: number): ToolResponse {
  // With an id, both calls find the same task or none, so the second only matters without one.
  const task =
    // Prefers tasks that were requested by voice.
    findNamedOrLatestTask(state, taskId, (one) => isByVoice(one) && hasResult(one)) ??
    findNamedOrLatestTask(state, taskId, hasResult);
  if (!task)
    return {
      status: 'no_output',
      message: taskId ? `No task with id "${taskId}".` : 'No task has produced a result yet.',
    };

  const taskIds = { task_id: task.taskId, task_status: task.status };
  const noOutput = (message: string) => ({ status: 'no_output', ...taskIds, message });
  // Must come before the text is read, or the partial text of a running task would be presented as
  // its real result.
  if (isLiveOrQueued(task))
    return noOutput(`"${task.title}" is still ${describeStatus(task, now)}. There is no result to read yet.`);
  // A named task may have no result.
  if (!hasResult(task))
    return noOutput(
      task.error ? `The task failed: ${task.error}` : 'The task finished without a written result.',
    );

  const text = truncate(task.text.trim(), RESULT_TEXT_CHARS);
  // Compares with the trimmed text, so that removing outer whitespace alone doesn't count as a
  // cut.
  const truncated = text !== task.text.trim();
  return {
    status: 'ok',
    ...taskIds,
    task_title: task.title,
    request: clip(task.request, REQUEST_CHARS),
    text,
    truncated,
    deliverables: task.deliverables.map(({ kind, title, path, url, mime }) => ({
      kind,
      name: title || lastSegment(path) || path,
      url,
      mime,
    })),
    note: truncated
      ? "This is the task's real result, clipped for length; quote from it faithfully. The full copy is in the chat."
      : "This is the task's real result; quote from it faithfully and never invent content beyond it.",
  };
}
