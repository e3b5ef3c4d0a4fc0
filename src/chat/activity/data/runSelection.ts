import type { HarnessRunSummary } from '@/turns/data/turnTypes';

/** Whether the connection was lost, so that the run probably goes on. The streams report that with these texts. */
export const isStreamTransportLoss = (message: string) =>
  message === 'Network error' || message === 'Lost the connection to the turn.';

const isLive = ({ status }: HarnessRunSummary) => status === 'running';

/** Returns the run of a message whose stream was lost before the run's id was known. It may have ended since. */
export function pickInterruptedHarnessRun(
  runs: HarnessRunSummary[],
  send: { assistantMessageId: string; startedAt: number },
): HarnessRunSummary | undefined {
  return (
    runs.find(({ messageId }) => messageId === send.assistantMessageId) ??
    runs.findLast((run) => isLive(run) && Date.parse(run.startedAt ?? '') >= send.startedAt)
  );
}

/** Returns the run that the chat should join. If a voice task has started a run, only that one counts. */
export function pickRecoverableHarnessRun(
  runs: HarnessRunSummary[],
  settledIds: ReadonlySet<string>,
  voiceRunId?: string | null,
): HarnessRunSummary | undefined {
  return runs.findLast(
    (run) => isLive(run) && !settledIds.has(run.runId) && (!voiceRunId || run.runId === voiceRunId),
  );
}
