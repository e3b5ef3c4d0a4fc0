import type { VoiceActiveTask } from '@/voice/engine/liveVoice';

/** The status of work that the voice model gave to the assistant. It is "running" once the service has a run for it. */
export type VoiceTaskStatus =
  | 'queued'
  | 'starting'
  | 'running'
  | 'awaiting_approval'
  | 'awaiting_question'
  | 'completed'
  | 'failed'
  | 'cancelled';

export type VoiceTodo = { content: string; status: string };
export type VoiceTaskDeliverable = {
  kind: string;
  path: string;
  url?: string;
  mime?: string;
  title?: string;
};
export type VoicePendingApproval = {
  callId: string;
  tool: string;
  summary: string;
  scopeLabel?: string;
  /** The approval stays in the list until the run confirms the answer. */
  isAnswered?: boolean;
};
export type VoiceQuestion = { id: string; question: string; options: string[] };
export type VoicePendingQuestion = { requestId: string; questions: VoiceQuestion[] };
/** What the user has added after the task was accepted. */
type VoiceTaskSteer = { id: string; content: string; delivered: boolean };

/** Which notes the model has already received, as they aren't repeated. */
type VoiceSpokenMarks = {
  approvalCallIds: string[];
  questionRequestId: string | null;
  firstPlan: boolean;
};

/** Times are in epoch milliseconds. */
export type VoiceTask = {
  /** The id that the model knows: the run's id, as soon as there is a run. */
  taskId: string;
  /** The id with which the task was created. */
  clientTaskId: string;
  title: string;
  request: string;
  kind?: string;
  /** "composer": a run that wasn't started by voice. The model isn't told about its progress. */
  origin: 'voice' | 'composer';
  status: VoiceTaskStatus;
  runId: string | null;
  chatId: string | null;
  /** Earlier runs, which ended with an open question. The answer started a new one. */
  previousRunIds: string[];
  createdAt: number;
  startedAt: number | null;
  completedAt: number | null;
  todos: VoiceTodo[];
  currentStep: string | null;
  /** The written result. */
  text: string;
  deliverables: VoiceTaskDeliverable[];
  approvals: VoicePendingApproval[];
  pendingQuestion: VoicePendingQuestion | null;
  /** Questions that were asked while another one was open. */
  laterQuestions: VoicePendingQuestion[];
  /** Whether the run has ended with the question still open. */
  parked: boolean;
  /** Why the run has ended, such as "timeout". */
  reason: string | null;
  error: string | null;
  errorKind: string | null;
  /** What the model is told while the connection to the task's run is lost. */
  connectionError: string | null;
  steers: VoiceTaskSteer[];
  spoken: VoiceSpokenMarks;
  /** When the model last got a silent note about the progress. */
  lastSilentAt: number;
};

export const isWaitingStatus = (status: string) =>
  status === 'awaiting_approval' || status === 'awaiting_question';

export const isLiveVoiceJobStatus = (status: string) =>
  status === 'starting' || status === 'running' || isWaitingStatus(status);

export function toActiveTask(task: VoiceTask | null): VoiceActiveTask | null {
  if (!task) return null;
  const { title, status, runId, currentStep, kind, request } = task;
  return { title, status, runId, currentStep, kind, request };
}
