/*
 * Turns a task, and what has just happened to it, into a single English string, without keeping
 * state or calling services. The approval and question notes carry the task id and request id that
 * the model has to hand back through respond_to_task, where respondToTask matches them against the
 * open prompts. Texts from elsewhere, such as errors and summaries, are followed directly by the
 * next sentence, so the notes rely on them to bring their own full stop.
 */
import type { VoicePendingApproval, VoicePendingQuestion, VoiceTask, VoiceTodo } from '../voiceTask';
import { clip, deliverableName, summarizeForSpeech } from './texts';

// The notes that tell the model about the progress of a task.

export const firstPlanNote = ({ title }: VoiceTask, todos: VoiceTodo[]) =>
  `Task "${title}" will: ${todos.map(({ content }) => content).join('; ')}.`;

export function progressNote({ title }: VoiceTask, todos: VoiceTodo[]) {
  // With one completed, one in_progress and one pending step this gives "1 of 3 steps done, now
  // …". The step in progress is not counted as done.
  const done = todos.filter(({ status }) => status === 'completed').length;
  const current = todos.find(({ status }) => status === 'in_progress');
  return `Task "${title}": ${done} of ${todos.length} steps done${current ? `, now ${current.content}` : ''}.`;
}

export function approvalNote(
  { title, taskId }: VoiceTask,
  { callId, summary, scopeLabel }: VoicePendingApproval,
) {
  // A scope label replaces the summary, since the yes then covers more than this one action. Both
  // branches break off mid-sentence, because the returned text goes on with ", then call
  // respond_to_task".
  const ask = scopeLabel
    ? `wants permission to ${scopeLabel} for the rest of this task — one yes covers all its keystrokes and clicks there. Ask the user`
    : `needs approval before it goes ahead: ${summary}. Ask the user whether to allow it`;
  return `Task "${title}" ${ask}, then call respond_to_task with task_id "${taskId}", request_id "${callId}", and decision allow or deny.`;
}

export function questionNote({ title, taskId }: VoiceTask, { requestId, questions }: VoicePendingQuestion) {
  const asked = questions.map(({ question, options }, index) => {
    // Two questions become "1. Which colour? 2. By when?", and normalizeAnswers accepts replies
    // numbered in the same way. A single question needs no number.
    const number = questions.length > 1 ? `${index + 1}. ` : '';
    return `${number}${question}${options.length > 0 ? ` (options: ${options.join(', ')})` : ''}`;
  });
  // One request id covers all the questions. Their own ids are not mentioned, so a plain text
  // reply is assigned to them by number or order.
  return `Task "${title}" is asking: ${asked.join(' ')} Put this to the user, then call respond_to_task with task_id "${taskId}", request_id "${requestId}", and their answer, or skip if they say you decide. If they do not answer, follow the task status; it may pause until they reply.`;
}

export const settledNote = ({ title }: VoiceTask) =>
  `What task "${title}" asked for has been settled in the chat. Do not ask the user about it any more.`;

export const steerNote = ({ title }: VoiceTask, content: string) =>
  `Task "${title}" has taken in what the user added: "${clip(content, 200)}". It is working with that now.`;

export const stoppedNote = ({ title }: VoiceTask) =>
  `Task "${title}" was stopped. Whatever it had made is kept in the chat.`;

export const unfinishedNote = ({ title }: VoiceTask, error: string) =>
  `Task "${title}" did not finish: ${error} Any partial output is in the chat. Do not claim the requested work succeeded or retry actions automatically.`;

export function finishedNote({ title, taskId, deliverables }: VoiceTask, result: string) {
  // Empty if the result holds nothing that can be said, for example only a code block. The
  // sentence is then dropped below.
  const summary = summarizeForSpeech(result);
  const count = deliverables.length;
  // Names at most four files, while the count stays complete: six deliverables give "6 files" and
  // four names.
  const names = deliverables.slice(0, 4).map(deliverableName).join(', ');
  return [
    `Task "${title}" is finished.`,
    summary && `In short: ${summary}`,
    count > 0 && `It produced ${count === 1 ? 'one file' : `${count} files`}: ${names}.`,
    `Tell the user in one or two sentences and offer to read it out; if they want it, call get_task_result with task_id "${taskId}" first.`,
  ]
    .filter(Boolean)
    .join(' ');
}

/**
 * For 'busy' the error text is left out, because the advice to wait or cancel replaces it.
 */
export const errorNote = ({ title }: VoiceTask, error: string, kind: string | null) =>
  kind === 'busy'
    ? `Task "${title}" could not start because another task is still running in this chat. Tell the user; they can wait, or cancel the running one and ask again.`
    : `Task "${title}" failed: ${error} Tell the user the reason and what to do next.`;
