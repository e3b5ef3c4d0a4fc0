import { isLiveVoiceJobStatus, type VoiceTask } from '../voiceTask';

/**
 * The tasks of one call, including runs that weren't started by voice. Refused operations and ignored frames return the
 * same object.
 */
export type VoiceBridgeState = {
  /** Oldest first. Tasks are never removed. */
  tasks: VoiceTask[];
  /** The task that is starting, running or waiting for the user. Those in `queue` wait for it. */
  activeTaskId: string | null;
  queue: string[];
};

/** The model should tell the user "spoken" notes, and only know "silent" ones. */
type VoiceNarration = {
  channel: 'spoken' | 'silent';
  taskId: string;
  text: string;
  /** Until this note is sent, a newer one about the same request replaces it. An empty one only removes it. */
  about?: string;
};

type RunIds = { taskId: string; runId: string; chatId: string };
export type AnswerEffect = RunIds & {
  kind: 'answer_question';
  requestId: string;
  answers: Record<string, string>;
};
export type SteerEffect = RunIds & { kind: 'steer'; messageId: string; content: string };

/** What to do after an operation: "send" starts a task, "steer" adds to it, "stop_following" ignores its run. */
export type VoiceTaskEffect =
  | { kind: 'send'; taskId: string }
  | (RunIds & { kind: 'answer_approval'; callId: string; decision: 'allow' | 'deny' })
  | AnswerEffect
  | { kind: 'cancel_run'; taskId: string; runId: string }
  | SteerEffect
  | { kind: 'stop_following'; taskId: string };

export type ToolResponse = { status: string; [field: string]: unknown };

export type ToolOutcome = { state: VoiceBridgeState; response: ToolResponse; effect?: VoiceTaskEffect };

export type VoiceFrameOutcome = {
  state: VoiceBridgeState;
  narration?: VoiceNarration;
  /** `cancelOnStart`: the task was cancelled before its run was known. */
  started?: { runId: string; chatId: string | null; cancelOnStart: boolean };
  hasEnded?: boolean;
};

export const createBridgeState = (): VoiceBridgeState => ({ tasks: [], activeTaskId: null, queue: [] });

export const toolError = (message: string): ToolResponse => ({ status: 'error', message });

export const isLive = ({ status }: VoiceTask) => isLiveVoiceJobStatus(status);
export const isLiveOrQueued = (task: VoiceTask) => isLive(task) || task.status === 'queued';
export const isByVoice = ({ origin }: VoiceTask) => origin === 'voice';

/** Finds a task by any id that it has ever had. */
export const findTask = ({ tasks }: VoiceBridgeState, id?: string | null) =>
  id
    ? tasks.find((task) => [task.taskId, task.runId, task.clientTaskId, ...task.previousRunIds].includes(id))
    : undefined;

export const activeTaskOf = (state: VoiceBridgeState) => findTask(state, state.activeTaskId);

export const findNamedOrLatestTask = (
  state: VoiceBridgeState,
  id: string | undefined,
  fits: (task: VoiceTask) => boolean,
) => (id ? findTask(state, id) : state.tasks.findLast(fits));

export const changeTask = (
  state: VoiceBridgeState,
  task: VoiceTask,
  changes: Partial<VoiceTask>,
): VoiceBridgeState => ({
  ...state,
  tasks: state.tasks.map((one) => (one === task ? { ...task, ...changes } : one)),
});

export const openApprovals = ({ approvals }: Pick<VoiceTask, 'approvals'>) =>
  approvals.filter(({ isAnswered }) => !isAnswered);

/** Adds the task's new status to these changes of its requests. An open approval comes before a question. */
export function withRequests(
  task: VoiceTask,
  changes: Partial<Pick<VoiceTask, 'approvals' | 'pendingQuestion'>>,
): Partial<VoiceTask> {
  const { approvals, pendingQuestion } = { ...task, ...changes };
  const otherwise = pendingQuestion ? 'awaiting_question' : 'running';
  return { ...changes, status: openApprovals({ approvals }).length > 0 ? 'awaiting_approval' : otherwise };
}

/** `isAnswered`: whether the run has received the user's decision, or is about to. */
export const markApproval = (task: VoiceTask, callId: string, isAnswered: boolean) =>
  withRequests(task, {
    approvals: task.approvals.map((one) => (one.callId === callId ? { ...one, isAnswered } : one)),
  });

/** Also takes the task out of the queue, and removes its open requests. */
export const endTask = (
  state: VoiceBridgeState,
  task: VoiceTask,
  ending: Partial<VoiceTask> & { status: 'completed' | 'failed' | 'cancelled'; completedAt: number },
): VoiceBridgeState => ({
  ...changeTask(state, task, {
    approvals: [],
    pendingQuestion: null,
    currentStep: null,
    parked: false,
    ...ending,
  }),
  activeTaskId: state.activeTaskId === task.taskId ? null : state.activeTaskId,
  queue: state.queue.filter((id) => id !== task.taskId),
});

export const newTask = (
  id: string,
  now: number,
  fields: Pick<VoiceTask, 'title' | 'request' | 'origin' | 'status'> & Partial<VoiceTask>,
): VoiceTask => ({
  taskId: id,
  clientTaskId: id,
  runId: null,
  chatId: null,
  previousRunIds: [],
  createdAt: now,
  startedAt: fields.status === 'queued' ? null : now,
  completedAt: null,
  todos: [],
  currentStep: null,
  text: '',
  deliverables: [],
  approvals: [],
  pendingQuestion: null,
  laterQuestions: [],
  parked: false,
  reason: null,
  error: null,
  errorKind: null,
  connectionError: null,
  steers: [],
  spoken: { approvalCallIds: [], questionRequestId: null, firstPlan: false },
  lastSilentAt: 0,
  ...fields,
});
