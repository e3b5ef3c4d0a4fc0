import type { VoiceActiveTask } from '@/voice/engine/liveVoice';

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
  /** The run hasn't confirmed the answer yet. */
  isAnswered?: boolean;
};
export type VoiceQuestion = { id: string; question: string; options: string[] };
export type VoicePendingQuestion = { requestId: string; questions: VoiceQuestion[] };
type VoiceTaskSteer = { id: string; content: string; delivered: boolean };

/** What is said only once, and has been. */
type VoiceSpokenMarks = {
  approvalCallIds: string[];
  questionRequestId: string | null;
  firstPlan: boolean;
};

/** A piece of work that the voice has handed to the assistant. Times are epoch milliseconds. */
export type VoiceTask = {
  /** What the model calls it: the run's id, as soon as there is a run. */
  taskId: string;
  /** The id that it was made with, which never changes. */
  clientTaskId: string;
  title: string;
  request: string;
  kind?: string;
  /** "composer": a run that arrived without a start by voice. It is listed, but never narrated. */
  origin: 'voice' | 'composer';
  status: VoiceTaskStatus;
  runId: string | null;
  chatId: string | null;
  /** Runs that ended on a question, before an answer continued the task in a new one. */
  previousRunIds: string[];
  createdAt: number;
  startedAt: number | null;
  completedAt: number | null;
  todos: VoiceTodo[];
  currentStep: string | null;
  /** The written result. */
  text: string;
  deliverables: VoiceTaskDeliverable[];
  /** All that it needs a go-ahead for, in the order in which it has asked. */
  approvals: VoicePendingApproval[];
  pendingQuestion: VoicePendingQuestion | null;
  /** Asked beside that one. Each has its turn once the one before it is settled. */
  laterQuestions: VoicePendingQuestion[];
  /** Its run has ended with the question still open. */
  parked: boolean;
  reason: string | null;
  error: string | null;
  errorKind: string | null;
  /** What the model was told when the task's stream was lost, until frames arrive again. */
  connectionError: string | null;
  steers: VoiceTaskSteer[];
  spoken: VoiceSpokenMarks;
  lastSilentAt: number;
};

export const isWaitingStatus = (status: string) =>
  status === 'awaiting_approval' || status === 'awaiting_question';

/** At work or waiting for the user: neither queued nor over. */
export const isLiveVoiceJobStatus = (status: string) =>
  status === 'starting' || status === 'running' || isWaitingStatus(status);

/** What the screens are told of a task. */
export function toActiveTask(task: VoiceTask | null): VoiceActiveTask | null {
  if (!task) return null;
  const { title, status, runId, currentStep, kind, request } = task;
  return { title, status, runId, currentStep, kind, request };
}
