// Steps in which the simulated assistant waits for the user: for permission, or for answers to questions.

import { randomUUID } from 'node:crypto';
import type { Fields } from '../core/read';
import { now } from '../core/time';
import { EarlyEnding, perform, type Script, type Step } from './script';

type ApprovalRequest = {
  tool: string;
  summary: string;
  /** Also asks for all further actions of this kind in the turn: "answer mails" becomes "Let it answer mails?". */
  scope?: { label: string };
};

export const askPermission =
  (request: ApprovalRequest, { allowed, denied }: { allowed: Script; denied: Script }): Step =>
  async (run) => {
    const callId = randomUUID();
    run.send({ type: 'approval_request', callId, ...request });
    const answer = await run.waitForAnswer(callId);
    run.send({ type: 'approval_resolved', callId });
    await perform(run, answer?.decision === 'allow' ? allowed : denied);
  };

export type Question = Fields & {
  id: string;
  question: string;
  kind: 'single_select' | 'multi_select' | 'text' | 'number' | 'date' | 'file' | 'asset';
};

/** By question id. Any answer may be missing. */
export type Answers = Fields;

/** How to continue when "parked" questions are answered, by request id. */
export const parkedQuestions = new Map<string, (answers: Answers) => Script>();

/**
 * Questions are "parked" if they aren't answered in time, or if the answers contain files: the turn ends, and the
 * answers start a new one.
 */
export const ask =
  (questions: Question[], next: (answers: Answers) => Script, windowMs = 10 * 60_000): Step =>
  async (run) => {
    const requestId = randomUUID();
    const askedAt = now();
    const call = {
      tool_name: 'ask.questionnaire',
      execution_id: requestId,
      tool_input: { requestId, questions },
    };
    run.send({ type: 'tool_start', ...call });
    run.send({ type: 'question', requestId, questions, askedAt, windowMs });

    const answers = await run.waitForAnswer(requestId, windowMs);
    const action = answers?.__interaction_action;
    const isParked = !answers || action === 'park';
    // With "delegate", the user leaves the open questions to the assistant.
    const outcome = isParked ? 'parked' : action === 'delegate' ? 'assumed' : 'answered';
    run.send({ type: 'question_resolved', requestId, outcome });
    run.send({ type: 'tool_end', ...call, success: true });
    if (!isParked) return perform(run, next(answers));

    parkedQuestions.set(requestId, next);
    run.metadata.pendingQuestion = { requestId, questions, askedAt };
    throw new EarlyEnding({ status: 'completed', frame: { type: 'done', reason: 'awaiting_answer' } });
  };
