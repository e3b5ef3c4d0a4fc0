import { callApi } from '@/services/callApi';
import { asRecord, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { pollUntil } from '@/services/timing';

/** How an agent's run stands. Its stream can't be joined again, so this is how a lost one is followed. */
export type AgentRunStatus = { id: string; status: string; content: string };

const ENDINGS = ['completed', 'failed', 'timeout'];

function parse(answer: unknown): AgentRunStatus {
  const { id, status, content } = asRecord(answer);
  return { id: asText(id) ?? '', status: asText(status) ?? '', content: asText(content) ?? '' };
}

export async function fetchActiveRun(chatId: string): Promise<AgentRunStatus | null> {
  const run = await callApi(apiPath`chat/active-run`, { query: { chatId }, parse, deadlineMs: 15_000 });
  return run.id ? run : null;
}

type PollOptions = { maxAttempts?: number; signal?: AbortSignal; onPartialContent?: (text: string) => void };

export async function pollRunUntilComplete(
  runId: string,
  { maxAttempts = 120, signal, onPartialContent }: PollOptions = {},
): Promise<AgentRunStatus> {
  const read = () =>
    callApi(apiPath`chat/runs/${runId}`, { parse, signal, deadlineMs: 15_000 }).catch((error) => {
      if (!signal?.aborted) console.warn('[RunStatus] Poll attempt failed:', error);
      return null;
    });
  function isDone(run: AgentRunStatus | null) {
    if (run && ENDINGS.includes(run.status)) return true;
    if (run?.content) onPartialContent?.(run.content);
    return false;
  }
  const run = await pollUntil(read, { isDone, intervalMs: 1500, maxReadings: maxAttempts, signal });
  if (!run) throw new Error('Run polling timed out');
  return run;
}
