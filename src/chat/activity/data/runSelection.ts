import type { HarnessRunSummary } from '@/turns/data/turnTypes';

/** The connection broke, and the run may well go on. The streams tell it by these two wordings. */
export const isStreamTransportLoss = (message: string) =>
  message === 'Network error' || message === 'Lost the connection to the turn.';

const isLive = ({ status }: HarnessRunSummary) => status === 'running';

/** The run of a send that lost its stream before it learned the run's id. It may have ended meanwhile. */
export function pickInterruptedHarnessRun(
  runs: HarnessRunSummary[],
  send: { assistantMessageId: string; startedAt: number },
): HarnessRunSummary | undefined {
  return (
    runs.find(({ messageId }) => messageId === send.assistantMessageId) ??
    runs.findLast((run) => isLive(run) && Date.parse(run.startedAt ?? '') >= send.startedAt)
  );
}

/** The run that is worth joining in a chat. While a voice task names a run, no other is. */
export function pickRecoverableHarnessRun(
  runs: HarnessRunSummary[],
  settledIds: ReadonlySet<string>,
  voiceRunId?: string | null,
): HarnessRunSummary | undefined {
  return runs.findLast(
    (run) => isLive(run) && !settledIds.has(run.runId) && (!voiceRunId || run.runId === voiceRunId),
  );
}
