/*
 * Reduces a voice task to the few short fields that the lock screen can show. The task's status
 * picks one of three shapes: an approval or a question gives a prompt, and other live work gives
 * the current step with the checklist's progress.
 */
import { isSame } from '@/services/mergeChange';
import { openApprovals } from './machine/bridgeState';
import { oneLine, truncate } from './machine/texts';
import { isLiveVoiceJobStatus, type VoiceTask, type VoiceTodo } from './voiceTask';

/** The active task, as reported to the lock screen, which only shows `progress`. Empty if there is none. */
export type TaskActivityFields = {
  taskState?: 'running' | 'awaiting_approval' | 'awaiting_answer';
  taskTitle?: string;
  taskStep?: string;
  prompt?: string;
  progress?: { current: number; total: number };
  completed?: number;
};

/**
 * Null, undefined and empty text all give undefined. `oneLine` runs first, so the length limit
 * applies to its result.
 */
const brief = (text: string | null | undefined, maxLength: number) =>
  text ? truncate(oneLine(text), maxLength) : undefined;

function voiceTaskProgress(checklist: VoiceTodo[]) {
  const total = checklist.length;
  // Spreading null adds no keys, so a task without a checklist has neither `progress` nor
  // `completed`.
  if (total === 0) return null;
  const firstOpen = checklist.findIndex(({ status }) => status !== 'completed');
  // `current` is the position of the first open item, counted from 1. With completed, completed,
  // pending, pending it is 3 of 4, with 2 completed. When nothing is open, `findIndex` gives -1
  // and `current` stays at the total.
  return {
    progress: { current: firstOpen < 0 ? total : firstOpen + 1, total },
    completed: checklist.filter(({ status }) => status === 'completed').length,
  };
}

export function voiceTaskIslandFields(task: VoiceTask | null): TaskActivityFields {
  if (!task || !isLiveVoiceJobStatus(task.status)) return {};
  const taskTitle = brief(task.title, 40);
  if (task.status === 'awaiting_approval')
    return { taskState: 'awaiting_approval', taskTitle, prompt: brief(openApprovals(task)[0]?.summary, 90) };
  if (task.status === 'awaiting_question')
    return {
      taskState: 'awaiting_answer',
      taskTitle,
      prompt: brief(task.pendingQuestion?.questions[0]?.question, 90),
    };
  return {
    taskState: 'running',
    taskTitle,
    taskStep: brief(task.currentStep, 60),
    ...voiceTaskProgress(task.todos),
  };
}

export const voiceTaskFieldsChanged = (a: TaskActivityFields, b: TaskActivityFields) => !isSame(a, b);
