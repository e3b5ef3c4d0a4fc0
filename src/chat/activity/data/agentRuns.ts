import { callApi } from '@/services/callApi';
import { isPermanentFailure } from '@/services/isPermanentFailure';
import { asRecord, asText } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { pollUntil } from '@/services/timing';

/**
 * The state of an agent's work on one reply. A stream that is lost can't be joined again, so the app polls this
 * instead.
 */
export type AgentRunStatus = { id: string; status: string; content: string };

const FINAL_STATUSES = ['completed', 'failed', 'timeout'];
const MIN_INTERVAL_MS = 1500;
const MAX_INTERVAL_MS = 5000;

function parse(response: unknown): AgentRunStatus {
  const { id, status, content } = asRecord(response);
  return { id: asText(id) ?? '', status: asText(status) ?? '', content: asText(content) ?? '' };
}

export async function fetchActiveRun(chatId: string): Promise<AgentRunStatus | null> {
  const run = await callApi(apiPath`chat/active-run`, { query: { chatId }, parse, deadlineMs: 15_000 });
  return run.id ? run : null;
}

export const pollInterval = (pollCount: number) =>
  Math.min(MIN_INTERVAL_MS + pollCount * 20, MAX_INTERVAL_MS);

type PollOptions = { signal: AbortSignal; onPartialContent: (text: string) => void };

/** Polls until the run has ended. Throws if the service refuses the request. */
export async function pollRunUntilComplete(runId: string, { signal, onPartialContent }: PollOptions) {
  const fetchRun = () =>
    callApi(apiPath`chat/runs/${runId}`, { parse, signal, deadlineMs: 15_000 }).catch((error) => {
      if (signal.aborted || isPermanentFailure(error)) throw error;
      console.warn('[RunStatus] Poll attempt failed:', error);
      return null;
    });
  function isDone(run: AgentRunStatus | null) {
    if (run && FINAL_STATUSES.includes(run.status)) return true;
    if (run?.content) onPartialContent(run.content);
    return false;
  }
  return pollUntil(fetchRun, { isDone, intervalMs: pollInterval, signal });
}
