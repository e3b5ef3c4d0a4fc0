import { asAnyText, asTexts, isRecord } from '@/services/parse';
import { isWaitingStatus, type VoicePendingApproval, type VoiceQuestion } from '../voiceTask';
import {
  changeTask,
  findNamedOrLatestTask,
  markApproval,
  openApprovals,
  type ToolOutcome,
  toolError,
  type VoiceBridgeState,
} from './bridgeState';

/** `answers` may be a text, a list, or a record by question id. */
type Reply = { taskId?: string; requestId?: string; decision?: string; answers?: unknown; skip?: boolean };

/** Passes on the user's answer to a task: a decision about an approval, or answers to questions. */
export function respondToTask(state: VoiceBridgeState, reply: Reply): ToolOutcome {
  const refuse = (message: string) => ({ state, response: toolError(message) });
  const task = findNamedOrLatestTask(state, reply.taskId, ({ status }) => isWaitingStatus(status));
  if (!task) return refuse('No task is waiting for an answer. Call get_task_status to check.');
  const { taskId, runId, chatId, title, status } = task;
  if (!runId || !chatId) return refuse(`"${title}" has no running turn to answer.`);
  const matchesReply = (id: string) => !reply.requestId || reply.requestId === id;
  const approval = openApprovals(task).find(({ callId }) => matchesReply(callId));
  // An answered question stays in the task until its run confirms that, so this checks the status.
  const question = isWaitingStatus(status) ? task.pendingQuestion : null;
  const pendingQuestion = question && matchesReply(question.requestId) ? question : null;
  if (reply.requestId && !approval && !pendingQuestion)
    return refuse(
      'That prompt is no longer waiting. Check task status and ask the user about the current prompt before answering it.',
    );

  const accept = (message: string) => ({ status: 'ok', task_id: taskId, message });
  if (approval) {
    const { decision } = reply;
    if (decision !== 'allow' && decision !== 'deny')
      return refuse(
        `"${title}" is waiting for approval of: ${approval.summary}. Call again with decision allow or deny.`,
      );
    const { callId } = approval;
    const changes = markApproval(task, callId, true);
    const sent =
      decision === 'allow'
        ? 'Approval sent; the task is going ahead. You will be told when it is done.'
        : 'Denied; the task will not perform that action and will finish without it.';
    return {
      state: changeTask(state, task, changes),
      response: accept(
        [sent, otherApprovalsNote(openApprovals({ ...task, ...changes }))].filter(Boolean).join(' '),
      ),
      effect: { kind: 'answer_approval', taskId, runId, chatId, callId, decision },
    };
  }

  if (!pendingQuestion) return refuse(`"${title}" is not waiting for anything right now (it is ${status}).`);
  const answers = reply.skip ? {} : normalizeAnswers(pendingQuestion.questions, reply.answers);
  if (!reply.skip && Object.keys(answers).length === 0)
    return refuse(
      "No answer was provided. Relay the user's answer, or set skip only if they asked the assistant to decide.",
    );
  const sent = reply.skip
    ? 'Skipped; the task will continue on its own best assumption.'
    : 'Answer sent; the task is continuing.';
  return {
    // The question stays in the task. If the run ends before it uses the answer, a new run gets it.
    state: changeTask(state, task, {
      status: openApprovals(task).length > 0 ? 'awaiting_approval' : 'running',
    }),
    response: accept(
      task.parked
        ? 'Answer accepted; the task continuation is starting. Wait for its updates before claiming execution or completion.'
        : sent,
    ),
    effect: { kind: 'answer_question', taskId, runId, chatId, requestId: pendingQuestion.requestId, answers },
  };
}

/** The user may have answered several approvals at once: "Yes, both." */
const otherApprovalsNote = (approvals: VoicePendingApproval[]) =>
  approvals.length > 0 &&
  `It also waits for approval of: ${approvals.map(({ summary, callId }) => `${summary} (request_id "${callId}")`).join('; ')}. If the user has answered that too, call again for each.`;

const joinTexts = (value: unknown, separator: string) =>
  (asAnyText(value) ?? asTexts(value).join(separator)).trim();

/**
 * Returns the answers by question id. One text may answer several questions: "Red. By Friday." The last question gets
 * all that is left.
 */
function normalizeAnswers(questions: VoiceQuestion[], raw: unknown): Record<string, string> {
  const buildAnswers = (answerTo: (id: string, index: number) => string | undefined) =>
    Object.fromEntries(
      questions.flatMap(({ id }, index) => {
        const answer = answerTo(id, index);
        return answer ? [[id, answer]] : [];
      }),
    );
  if (isRecord(raw)) return buildAnswers((id) => joinTexts(raw[id], ', '));

  const text = joinTexts(raw, ' ');
  if (questions.length === 1) return buildAnswers(() => text);
  // The model knows the questions by their numbers, and may answer "1. Red 2. By Friday".
  const numbers = questions.map((_, index) => `${index + 1}[.)]\\s+(.*?)`);
  const numbered = text.match(new RegExp(`^${numbers.join('\\s+')}$`, 's'));
  if (numbered) return buildAnswers((_, index) => numbered[index + 1]);
  const sentences = text
    // "।" ends a sentence in Hindi.
    .replace(/([.!?।])\s/g, '$1\n')
    .split(/[\r\n]/)
    .map((sentence) => sentence.trim())
    .filter(Boolean);
  return buildAnswers((_, index) =>
    index < questions.length - 1 ? sentences[index] : sentences.slice(index).join(' '),
  );
}
