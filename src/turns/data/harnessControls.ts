// Controls a run (the service's work on a turn): answers its questions, sends it more messages, pauses and cancels it.

import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { callApi } from '@/services/callApi';
import { fetchAsUser } from '@/services/fetchAsUser';
import { mayHaveActed } from '@/services/makeOnce';
import { asRecord, asRecords, asText } from '@/services/parse';
import { type ApiPath, apiPath, withRequestDeadline } from '@/services/requests';
import type { HarnessRunSummary, HarnessTodo, QuestionnaireReply } from './turnTypes';

/** `status` is 0 if there was no response. `error` is a text for the user. */
type HarnessControlResult = { ok: true; status: number } | { ok: false; status: number; error: string };

type Run = { chatId: string; runId: string };

/** Never rejects. */
async function postHarnessControl(path: ApiPath, body: object): Promise<HarnessControlResult> {
  // biome-ignore lint/plugin: The run’s own stream tells what it has taken.
  const send = (signal: AbortSignal) => fetchAsUser(path, { body, signal });
  try {
    const { ok, status } = await withRequestDeadline(send);
    if (ok) return { ok, status };
    return { ok, status, error: currentIosUiText(chatTexts, "That didn't go through. Please try again.") };
  } catch {
    return { ok: false, status: 0, error: currentIosUiText(chatTexts, "Couldn't reach the server.") };
  }
}

const sendAnswer = (body: object) => postHarnessControl(apiPath`chat/harness/answer`, body);

/** The run isn't waiting for this answer any more. The results below call this `gone`. */
const isNoLongerWaiting = ({ status }: HarnessControlResult) => status === 409;

export async function answerApproval(approval: Run & { callId: string; decision: 'allow' | 'deny' }) {
  const result = await sendAnswer(approval);
  return { ok: result.ok, gone: isNoLongerWaiting(result) };
}

export async function answerQuestion(reply: Run & QuestionnaireReply) {
  const result = await sendAnswer(reply);
  return { ok: result.ok, gone: isNoLongerWaiting(result) };
}

/**
 * Like `answerQuestion`, but throws an error with a text for the user. Its `httpStatus` is 0 if there was no response.
 */
export const answerQuestions = (reply: Run & QuestionnaireReply) => answerOrFail(reply);

/** Declines the questions that were still open when their run ended. */
export const dismissQuestions = (chatId: string, requestId: string) =>
  answerOrFail({ chatId, requestId, dismiss: true });

async function answerOrFail(body: object) {
  const result = await sendAnswer(body);
  if (!result.ok) throw Object.assign(new Error(result.error), { httpStatus: result.status });
}

/**
 * Sends another message to an active run, which later confirms it with a "steer" frame. `isUncertain`: the run may have
 * received it although the request failed.
 */
export async function steerRun({
  chatId,
  runId,
  content,
  messageId,
}: Run & { content: string; messageId: string }): Promise<{
  ok: boolean;
  gone: boolean;
  isUncertain?: true;
}> {
  const result = await sendAnswer({ chatId, runId, steer: { content, messageId } });
  const isUncertain = !result.ok && mayHaveActed(result);
  return { ok: result.ok, gone: isNoLongerWaiting(result), isUncertain: isUncertain || undefined };
}

/** Pauses the run while the user edits its steps. `continuePlan` sends the edited list. */
export async function holdPlan(chatId: string, runId: string) {
  const result = await sendAnswer({ chatId, runId, plan: { action: 'hold' } });
  return result.ok
    ? { ok: true as const }
    : { ok: false as const, gone: isNoLongerWaiting(result), error: result.error };
}

export async function continuePlan(chatId: string, runId: string, todos: HarnessTodo[]) {
  const result = await sendAnswer({ chatId, runId, plan: { action: 'continue', todos } });
  return result.ok ? { ok: true as const } : { ok: false as const, error: result.error };
}

/** Before the run's id is known, the turn is identified by the message that started it. */
export async function cancelHarnessTurn(turn: {
  runId?: string | null;
  clientUserMessageId?: string | null;
}) {
  const { runId, clientUserMessageId } = turn;
  if (!runId && !clientUserMessageId) return false;
  const body = runId ? { runId } : { clientUserMessageId };
  return (await postHarnessControl(apiPath`chat/harness/cancel`, body)).ok;
}

export const cancelRun = (runId: string) => cancelHarnessTurn({ runId });

/** The most recent run is the last. */
export const listHarnessRuns = (chatId: string): Promise<HarnessRunSummary[]> =>
  callApi(apiPath`chat/harness/runs`, {
    query: { chatId },
    deadlineMs: 15_000,
    toError: () => new Error("Could not check the task's status."),
    parse(response) {
      const { runs } = asRecord(response);
      if (!Array.isArray(runs)) throw new Error('Invalid task status response.');
      return asRecords(runs, readRun).filter(({ runId }) => runId);
    },
  });

const readRun = (run: Record<string, unknown>): HarnessRunSummary => ({
  runId: asText(run.runId) ?? '',
  status: asText(run.status) ?? '',
  title: asText(run.title),
  text: asText(run.text) ?? '',
  messageId: asText(run.messageId),
  startedAt: asText(run.startedAt),
});
