/*
 * Computes what one stream event does to the list of tasks and what the model is told about it.
 * Nothing is stored or sent here: the caller has to save the returned state, pass on the narration
 * and act on `started`. A `run` frame takes its own path, because it gives a task its run id.
 * Other frames go to a handler by type, which describes the changes as data, and `applyFrame` then
 * either updates the task or ends it. The `spoken` and `lastSilentAt` fields of a task carry over
 * from frame to frame, so that repeated requests and frequent progress don't produce repeated
 * notes.
 */
import { asRecord, asRecords, asText, lookUp } from '@/services/parse';
import { addOrReplace } from '@/turns/data/addOrReplace';
import { normalizeHarnessQuestions } from '@/turns/data/normalizeHarnessQuestions';
import type { HarnessFrame } from '@/turns/data/turnTypes';
import { isWaitingStatus, type VoicePendingQuestion, type VoiceTask } from '../voiceTask';
import {
  changeTask,
  endTask,
  findTask,
  isByVoice,
  isLive,
  newTask,
  openApprovals,
  type VoiceBridgeState,
  type VoiceFrameOutcome,
  withRequests,
} from './bridgeState';
import {
  approvalNote,
  errorNote,
  finishedNote,
  firstPlanNote,
  progressNote,
  questionNote,
  settledNote,
  steerNote,
  stoppedNote,
  unfinishedNote,
} from './narrations';

/**
 * Plans and tool steps share this interval through `lastSilentAt`. After a note at 10,000 ms, one
 * at 17,999 is dropped and one at 18,000 goes out. A dropped note isn't sent later, but its
 * changes are still stored.
 */
const SILENT_THROTTLE_MS = 8000;
/**
 * A `done` frame with one of these reasons means failure, while an unlisted reason or none means
 * completion, except for `cancelled`. `awaiting_answer` fails a task that has no pending question;
 * otherwise `finish` parks it before it looks here.
 */
const FAILING_REASONS = [
  'timeout',
  'failed',
  'error',
  'budget_exhausted',
  'rejected',
  'empty',
  'awaiting_answer',
  'continued',
];

/** How a frame changes its task, and what the model is told. */
type FrameEffect = { changes: Partial<VoiceTask>; spokenNote?: string; silentNote?: string; about?: string };

/** Returns null if the frame changes nothing. */
type FrameHandler = (task: VoiceTask, frame: HarnessFrame, now: number) => FrameEffect | null;

/** Applies a frame (an event of the assistant's stream) to its task. `voiceTaskId` is the stream's task. */
export function applyFrame(
  state: VoiceBridgeState,
  frame: HarnessFrame,
  voiceTaskId: string,
  now: number,
): VoiceFrameOutcome {
  const runId = asText(frame.runId);
  if (frame.type === 'run')
    return runId ? startRun(state, { runId, chatId: asText(frame.chatId) }, voiceTaskId, now) : { state };

  // The frame's own run comes first, so an event of a typed run changes that run's task and not
  // the voice task of the same stream.
  const task = findTask(state, runId) ?? findTask(state, voiceTaskId);
  // When a task has continued in a new run, a late frame of its old run would still find it
  // through `voiceTaskId`. Without the check of `previousRunIds`, the old run's end could end the
  // new one.
  if (!task || !isLive(task) || (runId && task.previousRunIds.includes(runId))) return { state };
  const effect = lookUp(HANDLERS, frame.type)?.(task, frame, now);
  if (!effect) return { state };

  const { changes, spokenNote, silentNote } = effect;
  const { status } = changes;
  const isEnd = status === 'completed' || status === 'failed' || status === 'cancelled';
  // When a task ends, this note replaces a request to the user that was still open.
  const about = isEnd ? (openApprovals(task)[0]?.callId ?? task.pendingQuestion?.requestId) : effect.about;
  const text = spokenNote ?? silentNote;
  // An empty note must pass, since it still carries `about` to remove a request. Hence the
  // comparison with undefined instead of a test for truth.
  const narration =
    isByVoice(task) && text !== undefined
      ? ({ channel: spokenNote ? 'spoken' : 'silent', taskId: task.taskId, text, about } as const)
      : undefined;
  // The end status comes from the handler. Parking sets `awaiting_question`, which is no end, so a
  // parked task takes the second path and can still be continued.
  return isEnd
    ? { state: endTask(state, task, { ...changes, status, completedAt: now }), narration, hasEnded: true }
    : { state: changeTask(state, task, changes), narration };
}

/** If no voice task has started the run, the user has by typing. */
function startRun(
  state: VoiceBridgeState,
  run: { runId: string; chatId: string | null },
  voiceTaskId: string,
  now: number,
): VoiceFrameOutcome {
  // A repeated `run` frame changes nothing. It also returns no `started`, so the caller doesn't
  // hand off or cancel the run twice.
  if (findTask(state, run.runId)) return { state };
  const task = findTask(state, voiceTaskId);
  const runFields = { ...run, taskId: run.runId };
  if (task?.status === 'starting') {
    // The task's `taskId` becomes the run's id, so `activeTaskId` has to change in the same step
    // or it would keep naming the old id.
    const running = changeTask(state, task, { ...runFields, status: 'running', connectionError: null });
    return { state: { ...running, activeTaskId: run.runId }, started: { ...run, cancelOnStart: false } };
  }
  // The task stays cancelled but learns its run id, and `cancelOnStart` has the caller stop the
  // run that began anyway. A cancelled task that already had a run is left alone, and the new run
  // is listed as typed.
  if (task?.status === 'cancelled' && !task.runId)
    return { state: changeTask(state, task, runFields), started: { ...run, cancelOnStart: true } };

  // This task is added without touching `activeTaskId`, and its origin decides whether notes about
  // it reach the model.
  const typedTask = newTask(run.runId, now, {
    ...run,
    title: 'A message you typed',
    request: '',
    origin: 'composer',
    status: 'running',
  });
  return { state: { ...state, tasks: [...state.tasks, typedTask] } };
}

/** Tells the model about routine progress, but only every few seconds. */
const reportProgress = (
  task: VoiceTask,
  now: number,
  changes: FrameEffect['changes'],
  silentNote: string,
): FrameEffect =>
  now - task.lastSilentAt >= SILENT_THROTTLE_MS
    ? { changes: { ...changes, lastSilentAt: now }, silentNote }
    : { changes };

const addDeliverable: FrameHandler = ({ deliverables }, frame) => {
  // The path identifies a deliverable, so a second frame with the same path is dropped, even if
  // its title or URL differs.
  const path = asText(frame.path);
  if (!path || deliverables.some((known) => known.path === path)) return null;
  const [url, mime, title] = [frame.url, frame.mime, frame.title].map((field) => asText(field) ?? undefined);
  return {
    changes: {
      deliverables: [...deliverables, { kind: asText(frame.kind) ?? frame.type, path, url, mime, title }],
    },
  };
};

const withoutQuestion = (questions: VoicePendingQuestion[], requestId: unknown) =>
  questions.filter((one) => one.requestId !== requestId);

/**
 * Makes this the pending question and takes it off the waiting list. A repeat of the question last
 * spoken updates the task without a note. Only the latest id is remembered, so after A and then B,
 * a return to A is spoken again.
 */
function askQuestion(task: VoiceTask, pendingQuestion: VoicePendingQuestion): FrameEffect {
  const { requestId } = pendingQuestion;
  return {
    changes: {
      ...withRequests(task, { pendingQuestion }),
      laterQuestions: withoutQuestion(task.laterQuestions, requestId),
      spoken: { ...task.spoken, questionRequestId: requestId },
    },
    spokenNote: requestId === task.spoken.questionRequestId ? undefined : questionNote(task, pendingQuestion),
    about: requestId,
  };
}

const finish: FrameHandler = (task, frame) => {
  // A last frame without content keeps the text the task already had.
  const text = asText(frame.content) ?? task.text;
  const isTimeout = frame.type === 'timeout';
  const reason = asText(frame.reason) ?? (isTimeout ? 'timeout' : null);
  // This must come before the check for failure, as `awaiting_answer` is also a failing reason.
  // The run is over, but the question stays open so that its answer can start the next run.
  if (reason === 'awaiting_answer' && task.pendingQuestion)
    return { changes: { status: 'awaiting_question', parked: true, text, reason } };
  if (reason === 'cancelled')
    return { changes: { status: 'cancelled', text, reason }, spokenNote: stoppedNote(task) };
  // A `timeout` frame can't count as completion, even with an unlisted reason. A `done` frame
  // without a reason looks up an empty string, which isn't in the list, and completes the task.
  if (!isTimeout && !FAILING_REASONS.includes(reason ?? ''))
    return { changes: { status: 'completed', text, reason }, spokenNote: finishedNote(task, text) };

  const error =
    asText(frame.message) ??
    (reason === 'timeout'
      ? 'The task ran out of time before completing.'
      : 'The task did not complete successfully.');
  return { changes: { status: 'failed', text, reason, error }, spokenNote: unfinishedNote(task, error) };
};

const HANDLERS: Record<string, FrameHandler> = {
  plan(task, frame, now) {
    const todos = asRecords(frame.todos, (todo) => ({
      content: asText(todo.content) ?? '',
      status: asText(todo.status) ?? '',
    })).filter(({ content }) => content);
    // An empty plan clears the list but doesn't count as the first plan, so the next one with
    // content still gets the first-plan note.
    if (todos.length === 0) return { changes: { todos } };
    if (task.spoken.firstPlan) return reportProgress(task, now, { todos }, progressNote(task, todos));
    // The first plan is reported regardless of the interval, and starts a new one.
    return {
      changes: { todos, lastSilentAt: now, spoken: { ...task.spoken, firstPlan: true } },
      silentNote: firstPlanNote(task, todos),
    };
  },

  tool_start(task, frame, now) {
    const currentStep = asText(frame.display_name) ?? asText(frame.tool_name);
    // The first tool step can move a starting task to running. Other statuses are kept, so a step
    // that arrives while the user is being asked doesn't end the waiting.
    const changes = { currentStep, status: task.status === 'starting' ? 'running' : task.status } as const;
    return currentStep
      ? reportProgress(task, now, changes, `Task "${task.title}": ${currentStep}.`)
      : { changes };
  },

  approval_request(task, frame) {
    const callId = asText(frame.callId);
    if (!callId) return null;
    const tool = asText(frame.tool) ?? 'an action';
    const scopeLabel = asText(asRecord(frame.scope).label) ?? undefined;
    const approval = { callId, tool, summary: asText(frame.summary) ?? `Run ${tool}`, scopeLabel };
    const { approvalCallIds } = task.spoken;
    // After a lost connection, the stream repeats its requests. The answer may be on its way.
    if (task.approvals.some((one) => one.callId === callId)) return null;
    // Spoken ids stay in the list after the approval is resolved. If the same request comes again
    // later, it is open once more but isn't read out a second time.
    return {
      changes: {
        ...withRequests(task, { approvals: addOrReplace(task.approvals, approval, 'callId') }),
        spoken: { ...task.spoken, approvalCallIds: [...approvalCallIds, callId] },
      },
      spokenNote: approvalCallIds.includes(callId) ? undefined : approvalNote(task, approval),
      about: callId,
    };
  },

  question(task, frame) {
    const requestId = asText(frame.requestId);
    const questions = normalizeHarnessQuestions(frame.questions).map(({ id, question, options = [] }) => ({
      id,
      question,
      options,
    }));
    if (!requestId || questions.length === 0) return null;
    const asked = { requestId, questions };
    // While the task waits on Q1, a new Q2 goes to `laterQuestions` and is asked when Q1 is
    // resolved. If the task no longer waits, Q1 has nothing left to ask, so Q2 takes its place at
    // once.
    const isSecondQuestion = task.pendingQuestion && task.pendingQuestion.requestId !== requestId;
    return isSecondQuestion && isWaitingStatus(task.status)
      ? { changes: { laterQuestions: addOrReplace(task.laterQuestions, asked, 'requestId') } }
      : askQuestion(task, asked);
  },

  // This and `question_resolved` tell the model only if the user has answered in the chat. After a spoken answer, the
  // approval is already marked as answered, or the task no longer awaits the question. An empty note then only removes
  // the request, which may not have been sent yet.
  approval_resolved(task, { callId }) {
    const approval = task.approvals.find((one) => one.callId === callId);
    if (!approval) return null;
    const approvals = task.approvals.filter((one) => one !== approval);
    // An answered approval is just taken off the list. An open one goes through `withRequests`,
    // like the request that added it.
    return {
      changes: approval.isAnswered ? { approvals } : withRequests(task, { approvals }),
      silentNote: approval.isAnswered ? '' : settledNote(task),
      about: approval.callId,
    };
  },

  question_resolved(task, { requestId, outcome }) {
    // The question stays open when the run ends, which the next frame reports.
    if (outcome === 'parked') return null;
    const { pendingQuestion, laterQuestions } = task;
    const [next] = laterQuestions;
    // The resolved question may be one that was still waiting its turn. It is removed there, so it
    // won't be asked later, and the pending one stays.
    if (!pendingQuestion || pendingQuestion.requestId !== requestId)
      return next ? { changes: { laterQuestions: withoutQuestion(laterQuestions, requestId) } } : null;
    // The next question's note takes the place of a note about the settled one, as a frame yields
    // at most one.
    if (next) return askQuestion(task, next);
    return {
      changes: withRequests(task, { pendingQuestion: null }),
      silentNote: task.status === 'awaiting_question' ? settledNote(task) : '',
      about: pendingQuestion.requestId,
    };
  },

  steer(task, { id }) {
    // A steer is confirmed once: an unknown id or a repeated confirmation changes nothing and
    // tells the model nothing.
    const steer = task.steers.find((one) => one.id === id && !one.delivered);
    if (!steer) return null;
    const steers = task.steers.map((one) => (one === steer ? { ...one, delivered: true } : one));
    return { changes: { steers }, silentNote: steerNote(task, steer.content) };
  },

  canvas: addDeliverable,
  doc: addDeliverable,
  file: addDeliverable,
  image: addDeliverable,
  done: finish,
  timeout: finish,

  error(task, frame) {
    // Unlike `finish`, this ends the task as failed even with a question pending, and leaves its
    // text and reason as they were.
    const error = asText(frame.message) ?? 'The task failed.';
    const errorKind = asText(frame.kind);
    return { changes: { status: 'failed', error, errorKind }, spokenNote: errorNote(task, error, errorKind) };
  },
};
