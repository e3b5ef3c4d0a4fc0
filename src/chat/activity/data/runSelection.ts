import type { HarnessRunSummary } from '@/turns/data/turnTypes';

// A run is the service's work on one turn. It goes on if the connection is lost, and the app then joins it again. It can't
// join an agent's run, whose state it reads repeatedly.

/** Streams report a lost connection with these texts. */
export const isStreamTransportLoss = (message: string) =>
  message === 'Network error' || message === 'Lost the connection to the turn.';

const isLive = ({ status }: HarnessRunSummary) => status === 'running';

/** Returns the run of a message whose stream was lost before it reported the run's id. */
export function pickInterruptedHarnessRun(
  runs: HarnessRunSummary[],
  turn: { assistantMessageId: string; startedAt: number },
): HarnessRunSummary | undefined {
  return (
    runs.find(({ messageId }) => messageId === turn.assistantMessageId) ??
    runs.findLast((run) => isLive(run) && Date.parse(run.startedAt ?? '') >= turn.startedAt)
  );
}

/**
 * Returns the run that the chat should join. Runs that have ended here (`settledIds`) may still be listed as running.
 */
export function pickRecoverableHarnessRun(
  runs: HarnessRunSummary[],
  settledIds: ReadonlySet<string>,
  voiceRunId?: string | null,
): HarnessRunSummary | undefined {
  const isSettled = ({ runId, messageId }: HarnessRunSummary) =>
    settledIds.has(runId) || settledIds.has(messageId ?? '');
  return runs.findLast((run) => isLive(run) && !isSettled(run) && (!voiceRunId || run.runId === voiceRunId));
}
