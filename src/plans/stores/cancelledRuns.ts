// Cancels the runs of plans, and retries until the service has confirmed it, even after a restart of the app.

import { hasStatus } from '@/services/apiErrors';
import { deviceRecords } from '@/services/deviceRecords';
import { asNumber, asText } from '@/services/parse';
import { serviceTime } from '@/services/session/serviceClock';
import { onUserChange, untilUserChange } from '@/services/session/userChange';
import { pollUntil, wait } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';
import { STALE_FOR_MS } from '@/services/writeMemory';
import type { ReplyIds } from '../data/planCalls';
import { PLAN_CANCEL_PREFIX } from '../data/run/cancelPrefix';
import {
  fetchActivePlanRun,
  fetchPlanRun,
  isFinalRefusal,
  isRunActive,
  type PlanRun,
  requestPlanRunCancel,
} from '../data/run/planRuns';

/** How long to wait for the id of a new run before looking it up. */
const SLOW_START_MS = 5000;
const MAX_PAUSE_MS = 15_000;
/**
 * A cancelled run may still begin its first step within this time. A run that begins later was started after the
 * cancellation, and must continue.
 */
const LATEST_START_MS = 60_000;

/** The cancellations that the service hasn't confirmed. */
const storedCancellations = deviceRecords(PLAN_CANCEL_PREFIX, { days: 7 });

type Cancellation = { cancelledAt: number; previousId: string | null };

/** The running cancellations, by the id of the reply. Each resolves when the run has ended. */
const activeCancellations = new Map<string, Promise<PlanRun | null>>();
onUserChange(() => activeCancellations.clear());

/**
 * Cancels the run of a reply. Resolves to the run as it ended, which may be completed, or to null if there was none.
 * Rejects if the service refuses, or after a sign-out.
 * `newId` resolves to the run's id, or to null if that isn't known. Then the reply's run is looked up:
 * a new run → it is cancelled.
 * still `previousId` after some seconds → the start must have failed. The previous run is cancelled, as it may be
 * paused.
 */
export function cancelRun(
  replyIds: ReplyIds,
  newId: Promise<string | null>,
  { cancelledAt = Date.now(), previousId = null }: Partial<Cancellation> = {},
) {
  const key = replyIds.messageId ?? '';
  const ending =
    activeCancellations.get(key) ??
    cancelUntilConfirmed(replyIds, newId, { cancelledAt, previousId }).finally(
      () => activeCancellations.get(key) === ending && activeCancellations.delete(key),
    );
  activeCancellations.set(key, ending);
  return ending;
}

export async function findCancel({ messageId }: ReplyIds) {
  await resumeCancels();
  // Wrapped in an object, because an async function would wait for a plain promise.
  const ending = messageId && activeCancellations.get(messageId);
  return ending ? { ending } : null;
}

/** Continues unfinished cancellations from before a restart, or from another tab. */
export async function resumeCancels() {
  for (const messageId of await storedCancellations.ids()) {
    if (activeCancellations.has(messageId)) continue;
    const stored = await storedCancellations.at(messageId).read();
    if (!stored || activeCancellations.has(messageId)) continue;
    const newId = Promise.resolve(asText(stored.runId));
    const [cancelledAt, previousId] = [asNumber(stored.at) ?? 0, asText(stored.before)];
    const ending = cancelRun({ chatId: asText(stored.chatId), messageId }, newId, {
      cancelledAt,
      previousId,
    });
    ending.catch((error) => console.warn('[PlanCard] A run can’t be cancelled:', error));
  }
}

async function cancelUntilConfirmed(
  replyIds: ReplyIds,
  newId: Promise<string | null>,
  { cancelledAt, previousId }: Cancellation,
) {
  const signal = untilUserChange();
  const record = storedCancellations.at(replyIds.messageId ?? '');
  let runId: string | null = null;
  const storeCancellation = () =>
    replyIds.messageId &&
    record.write({ chatId: replyIds.chatId, runId, at: cancelledAt, before: previousId });
  let hasEnded = false;
  /** Until this time, the service may not return the new run yet. Infinity while the run is being started. */
  let staleUntil = Infinity;
  const untilResponse = newId.then((id) => {
    runId ??= id;
    staleUntil = Date.now() + STALE_FOR_MS;
    // The record must not be written after the end: the reply's next run would be shown as cancelled.
    if (!hasEnded) void storeCancellation();
  });
  void storeCancellation();

  /** Returns `{ run }` when the run has ended, or false if this must be tried again. */
  async function tryOnce() {
    await untilOnline(signal);
    const isDataFresh = Date.now() > staleUntil;
    try {
      const foundId = runId ?? (await findRunOf(replyIds, cancelledAt));
      const mayNewRunAppear = foundId === previousId && !isDataFresh;
      if (!mayNewRunAppear) runId ??= foundId;
      if (!runId) return isDataFresh && { run: null };
      const run = await endRun(runId);
      return run !== undefined && { run };
    } catch (error) {
      if (signal.aborted || isFinalRefusal(error)) throw error;
      console.warn('[PlanCard] cancel failed:', error);
      return false;
    }
  }

  await Promise.race([untilResponse, wait(SLOW_START_MS, signal)]);
  const intervalMs = (tries: number) => Math.min(500 * tries, MAX_PAUSE_MS);
  try {
    const ending = await pollUntil(tryOnce, { isDone: Boolean, intervalMs, signal });
    return ending ? ending.run : null;
  } finally {
    hasEnded = true;
    // After a sign-out, the record stays, and the run is cancelled at the next sign-in.
    if (!signal.aborted) await record.remove();
  }
}

/** Returns the id of the reply's run, or null if there is none or a later one (see `LATEST_START_MS`). */
async function findRunOf(replyIds: ReplyIds, cancelledAt: number) {
  const run = await fetchActivePlanRun(replyIds);
  const starts = Object.values(run?.steps ?? {}).flatMap(({ startedAt }) =>
    startedAt === undefined ? [] : [new Date(startedAt).getTime()],
  );
  // The service reports start times by its own clock.
  const clockDifferenceMs = (await serviceTime()) - Date.now();
  const isLaterRun =
    starts.length > 0 && Math.min(...starts) - clockDifferenceMs > cancelledAt + LATEST_START_MS;
  return run && !isLaterRun ? run.id : null;
}

/** Returns undefined while the run is still active, and null if the service doesn't know it. */
async function endRun(runId: string) {
  const refusal = await requestPlanRunCancel(runId).then(
    () => null,
    (error) => {
      // The run may have ended already. Then the refusal doesn't matter.
      if (isFinalRefusal(error)) return error;
      throw error;
    },
  );
  const run = await fetchPlanRun(runId).catch((error) => {
    if (hasStatus(error, 404)) return null;
    throw error;
  });
  if (!run || !isRunActive(run)) return run;
  if (refusal) throw refusal;
}
