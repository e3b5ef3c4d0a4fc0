import { turnTexts } from '@/chat/turnTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import type { VoiceActiveTask } from '@/voice/engine/liveVoice';
import { isLiveVoiceJobStatus } from './voiceTask';

/** The line in the chat that says what a call's task is doing. `title`: the current step, or else the task's title. */
export type VoiceWork = { title: string; phase: 'preparing' | 'running' };

export const titleOrTask = (title?: string | null) => title?.trim() || currentIosUiText(turnTexts, 'Task');

export function nextVoiceWorkFromTask(
  task: Pick<VoiceActiveTask, 'title' | 'status' | 'currentStep'> | null,
): VoiceWork | null {
  if (!task || !isLiveVoiceJobStatus(task.status)) return null;
  return {
    title: titleOrTask(task.currentStep?.trim() || task.title),
    phase: task.status === 'starting' ? 'preparing' : 'running',
  };
}

export function voiceWorkStatusText(
  { title, phase }: VoiceWork,
  copy: { agentPlanning: string; agentResponding: string },
) {
  const label = phase === 'preparing' ? copy.agentPlanning : copy.agentResponding;
  // "Task" only stands for a missing title.
  return title && title !== 'Task' ? `${label} · ${title}` : label;
}

export const voiceJobLooksLikeImage = (text?: string | null) =>
  /\b(?:image|picture|photo|illustration|artwork|drawing|render)\b/i.test(text ?? '');
