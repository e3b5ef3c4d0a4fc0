import { asRecord, asRecords, asText, asTexts, lookUp } from '@/services/parse';
import { addOrReplace } from '@/turns/data/addOrReplace';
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

const SILENT_THROTTLE_MS = 8000;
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
type Step = { changes: Partial<VoiceTask>; spoken?: string; silent?: string; about?: string };

/** Returns null if the frame changes nothing. */
type Rule = (task: VoiceTask, frame: HarnessFrame, now: number) => Step | null;

/** `voiceTaskId` is the task whose stream has delivered the frame. */
export function applyFrame(
  state: VoiceBridgeState,
  frame: HarnessFrame,
  voiceTaskId: string,
  now: number,
): VoiceFrameOutcome {
  const runId = asText(frame.runId);
  if (frame.type === 'run')
    return runId ? bindRun(state, { runId, chatId: asText(frame.chatId) }, voiceTaskId, now) : { state };

  const task = findTask(state, runId) ?? findTask(state, voiceTaskId);
  if (!task || !isLive(task) || (runId && task.previousRunIds.includes(runId))) return { state };
  const step = lookUp(RULES, frame.type)?.(task, frame, now);
  if (!step) return { state };

  const { changes, spoken, silent } = step;
  const { status } = changes;
  const isEnd = status === 'completed' || status === 'failed' || status === 'cancelled';
  // When a task ends, this note replaces a request to the user that was still open.
  const about = isEnd ? (openApprovals(task)[0]?.callId ?? task.pendingQuestion?.requestId) : step.about;
  const text = isByVoice(task) && (spoken ?? silent);
  const narration = text
    ? ({ channel: spoken ? 'spoken' : 'silent', taskId: task.taskId, text, about } as const)
    : undefined;
  // The end is reported only once, as later frames of the task return early above.
  return isEnd
    ? { state: endTask(state, task, { ...changes, status, completedAt: now }), narration, hasEnded: true }
    : { state: changeTask(state, task, changes), narration };
}

function bindRun(
  state: VoiceBridgeState,
  run: { runId: string; chatId: string | null },
  voiceTaskId: string,
  now: number,
): VoiceFrameOutcome {
  if (findTask(state, run.runId)) return { state };
  const task = findTask(state, voiceTaskId);
  const bound = { ...run, taskId: run.runId };
  if (task?.status === 'starting') {
    const running = changeTask(state, task, { ...bound, status: 'running', connectionError: null });
    return { state: { ...running, activeTaskId: run.runId }, started: { ...run, cancelOnStart: false } };
  }
  if (task?.status === 'cancelled' && !task.runId)
    return { state: changeTask(state, task, bound), started: { ...run, cancelOnStart: true } };

  const typed = newTask(run.runId, now, {
    ...run,
    title: 'A message you typed',
    request: '',
    origin: 'composer',
    status: 'running',
  });
  return { state: { ...state, tasks: [...state.tasks, typed] } };
}

/** Reports routine progress to the model, but only every few seconds. */
const throttled = (task: VoiceTask, now: number, changes: Step['changes'], silent: string): Step =>
  now - task.lastSilentAt >= SILENT_THROTTLE_MS
    ? { changes: { ...changes, lastSilentAt: now }, silent }
    : { changes };

const addDeliverable: Rule = ({ deliverables }, frame) => {
  const path = asText(frame.path);
  if (!path || deliverables.some((known) => known.path === path)) return null;
  const [url, mime, title] = [frame.url, frame.mime, frame.title].map((field) => asText(field) ?? undefined);
  return {
    changes: {
      deliverables: [...deliverables, { kind: asText(frame.kind) ?? frame.type, path, url, mime, title }],
    },
  };
};

const without = (questions: VoicePendingQuestion[], requestId: unknown) =>
  questions.filter((one) => one.requestId !== requestId);

function askQuestion(task: VoiceTask, pendingQuestion: VoicePendingQuestion): Step {
  const { requestId } = pendingQuestion;
  return {
    changes: {
      ...withRequests(task, { pendingQuestion }),
      laterQuestions: without(task.laterQuestions, requestId),
      spoken: { ...task.spoken, questionRequestId: requestId },
    },
    spoken: requestId === task.spoken.questionRequestId ? undefined : questionNote(task, pendingQuestion),
    about: requestId,
  };
}

const finish: Rule = (task, frame) => {
  const text = asText(frame.content) ?? task.text;
  const isTimeout = frame.type === 'timeout';
  const reason = asText(frame.reason) ?? (isTimeout ? 'timeout' : null);
  if (reason === 'awaiting_answer' && task.pendingQuestion)
    return { changes: { status: 'awaiting_question', parked: true, text, reason } };
  if (reason === 'cancelled')
    return { changes: { status: 'cancelled', text, reason }, spoken: stoppedNote(task) };
  if (!isTimeout && !FAILING_REASONS.includes(reason ?? ''))
    return { changes: { status: 'completed', text, reason }, spoken: finishedNote(task, text) };

  const error =
    asText(frame.message) ??
    (reason === 'timeout'
      ? 'The task ran out of time before completing.'
      : 'The task did not complete successfully.');
  return { changes: { status: 'failed', text, reason, error }, spoken: unfinishedNote(task, error) };
};

const RULES: Record<string, Rule> = {
  plan(task, frame, now) {
    const todos = asRecords(frame.todos, (todo) => ({
      content: asText(todo.content) ?? '',
      status: asText(todo.status) ?? '',
    })).filter(({ content }) => content);
    if (todos.length === 0) return { changes: { todos } };
    if (task.spoken.firstPlan) return throttled(task, now, { todos }, progressNote(task, todos));
    return {
      changes: { todos, lastSilentAt: now, spoken: { ...task.spoken, firstPlan: true } },
      silent: firstPlanNote(task, todos),
    };
  },

  tool_start(task, frame, now) {
    const currentStep = asText(frame.display_name) ?? asText(frame.tool_name);
    const changes = { currentStep, status: task.status === 'starting' ? 'running' : task.status } as const;
    return currentStep ? throttled(task, now, changes, `Task "${task.title}": ${currentStep}.`) : { changes };
  },

  approval_request(task, frame) {
    const callId = asText(frame.callId);
    if (!callId) return null;
    const tool = asText(frame.tool) ?? 'an action';
    const scopeLabel = asText(asRecord(frame.scope).label) ?? undefined;
    const approval = { callId, tool, summary: asText(frame.summary) ?? `Run ${tool}`, scopeLabel };
    const { approvalCallIds } = task.spoken;
    // A stream that was lost and joined again repeats its requests. The answer to this one may be on its way.
    if (task.approvals.some((one) => one.callId === callId)) return null;
    return {
      changes: {
        ...withRequests(task, { approvals: addOrReplace(task.approvals, approval, 'callId') }),
        spoken: { ...task.spoken, approvalCallIds: [...approvalCallIds, callId] },
      },
      spoken: approvalCallIds.includes(callId) ? undefined : approvalNote(task, approval),
      about: callId,
    };
  },

  question(task, frame) {
    const requestId = asText(frame.requestId);
    const questions = asRecords(frame.questions, ({ id, question, options }) => ({
      id: String(id),
      question: asText(question) ?? '',
      options: asTexts(options),
    })).filter(({ question }) => question);
    if (!requestId || questions.length === 0) return null;
    const asked = { requestId, questions };
    const isSecondQuestion = task.pendingQuestion && task.pendingQuestion.requestId !== requestId;
    return isSecondQuestion && isWaitingStatus(task.status)
      ? { changes: { laterQuestions: addOrReplace(task.laterQuestions, asked, 'requestId') } }
      : askQuestion(task, asked);
  },

  // Tells the model only of a request that was answered in the chat. If it was answered by voice, the approval is
  // already marked as answered, or the task is running again.
  approval_resolved(task, { callId }) {
    const approval = task.approvals.find((one) => one.callId === callId);
    if (!approval) return null;
    const approvals = task.approvals.filter((one) => one !== approval);
    return {
      changes: approval.isAnswered ? { approvals } : withRequests(task, { approvals }),
      silent: approval.isAnswered ? undefined : settledNote(task),
      about: approval.callId,
    };
  },

  question_resolved(task, { requestId }) {
    const { pendingQuestion, laterQuestions } = task;
    const [next] = laterQuestions;
    if (!pendingQuestion || pendingQuestion.requestId !== requestId)
      return next ? { changes: { laterQuestions: without(laterQuestions, requestId) } } : null;
    if (next) return askQuestion(task, next);
    return {
      changes: withRequests(task, { pendingQuestion: null }),
      silent: task.status === 'awaiting_question' ? settledNote(task) : undefined,
      about: pendingQuestion.requestId,
    };
  },

  steer(task, { id }) {
    const steer = task.steers.find((one) => one.id === id && !one.delivered);
    if (!steer) return null;
    const steers = task.steers.map((one) => (one === steer ? { ...one, delivered: true } : one));
    return { changes: { steers }, silent: steerNote(task, steer.content) };
  },

  canvas: addDeliverable,
  doc: addDeliverable,
  file: addDeliverable,
  image: addDeliverable,
  done: finish,
  timeout: finish,

  error(task, frame) {
    const error = asText(frame.message) ?? 'The task failed.';
    const errorKind = asText(frame.kind);
    return { changes: { status: 'failed', error, errorKind }, spoken: errorNote(task, error, errorKind) };
  },
};
