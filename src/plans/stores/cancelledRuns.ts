import { hasStatus } from '@/services/apiErrors';
import { keptRecords } from '@/services/kept';
import { asNumber, asText } from '@/services/parse';
import { serviceTime } from '@/services/session/serviceClock';
import { onUserChange, untilUserChange } from '@/services/session/userChange';
import { pollUntil, wait } from '@/services/timing';
import { untilOnline } from '@/services/useNetworkStatus';
import { LAG_MS } from '@/services/writeMemory';
import type { PlanPlace } from '../data/planCalls';
import { PLAN_CANCEL_PREFIX } from '../data/run/cancelPrefix';
import {
  fetchActivePlanRun,
  fetchPlanRun,
  isFinalRefusal,
  isRunActive,
  type PlanRun,
  requestPlanRunCancel,
} from '../data/run/planRuns';

/** A start that is answered later than this is looked up meanwhile: something may hold its answer back. */
const SLOW_START_MS = 5000;
const LONGEST_PAUSE_MS = 15_000;
/** A run that began so long after it was cancelled is another one. */
const LATEST_START_MS = 60_000;

/** The cancelled runs of which the service hasn't confirmed the end. They outlast the app. */
const kept = keptRecords(PLAN_CANCEL_PREFIX, { days: 7 });

type Order = { at: number; before: string | null };

/** How each of them ended, by the reply. */
const endings = new Map<string, Promise<PlanRun | null>>();
onUserChange(() => endings.clear());

/**
 * Cancels the reply's run, however long the service can't be reached. Gives the run as it ended, which may have been
 * faster; null where there never was one. Fails only when the service refuses. `started` tells the run's id, or null
 * when the answer to its start was lost. It isn't the run `before`, unless there is no other.
 */
export function cancelRun(
  place: PlanPlace,
  started: Promise<string | null>,
  { at = Date.now(), before = null }: Partial<Order> = {},
) {
  const key = place.messageId ?? '';
  const ending =
    endings.get(key) ??
    carryOut(place, started, { at, before }).finally(
      () => endings.get(key) === ending && endings.delete(key),
    );
  endings.set(key, ending);
  return ending;
}

/** The ending of the reply's run, if that was cancelled here, or before the app's last start. */
export async function findCancel({ messageId }: PlanPlace) {
  await resumeCancels();
  // In a record: it is awaited by whoever wants to.
  const ending = messageId && endings.get(messageId);
  return ending ? { ending } : null;
}

/** Goes on with what an earlier start of the app has left. */
export async function resumeCancels() {
  for (const messageId of await kept.ids()) {
    if (endings.has(messageId)) continue;
    const order = await kept.at(messageId).read();
    if (!order || endings.has(messageId)) continue;
    const started = Promise.resolve(asText(order.runId));
    const [at, before] = [asNumber(order.at) ?? 0, asText(order.before)];
    const ending = cancelRun({ chatId: asText(order.chatId), messageId }, started, { at, before });
    ending.catch((error) => console.warn('[PlanCard] A run can’t be cancelled:', error));
  }
}

async function carryOut(place: PlanPlace, started: Promise<string | null>, { at, before }: Order) {
  const signal = untilUserChange();
  const order = kept.at(place.messageId ?? '');
  const note = () => place.messageId && order.write({ chatId: place.chatId, runId, at, before });
  let runId: string | null = null;
  let hasEnded = false;
  /** Until when a start that was lost may yet come up as a run. */
  let maybeUntil = Infinity;
  const answered = started.then((id) => {
    runId ??= id;
    maybeUntil = Date.now() + LAG_MS;
    // Kept any longer, the order would have the reply’s next run shown as cancelled.
    if (!hasEnded) void note();
  });
  void note();

  async function tryNow() {
    await untilOnline(signal);
    const isTooLate = Date.now() > maybeUntil;
    try {
      const found = runId ?? (await findRunOf(place, at));
      if (found !== before || isTooLate) runId ??= found;
      if (!runId) return isTooLate && { run: null };
      const run = await endRun(runId);
      return run !== undefined && { run };
    } catch (error) {
      if (signal.aborted || isFinalRefusal(error)) throw error;
      console.warn('[PlanCard] cancel failed:', error);
      return false;
    }
  }

  await Promise.race([answered, wait(SLOW_START_MS, signal)]);
  const intervalMs = (tries: number) => Math.min(500 * tries, LONGEST_PAUSE_MS);
  try {
    const ending = await pollUntil(tryNow, { isDone: Boolean, intervalMs, signal });
    return ending ? ending.run : null;
  } finally {
    hasEnded = true;
    // Whoever signs out finds it cancelled another day.
    if (!signal.aborted) await order.remove();
  }
}

async function findRunOf(place: PlanPlace, cancelledAt: number) {
  const run = await fetchActivePlanRun(place);
  const starts = Object.values(run?.steps ?? {}).flatMap(({ startedAt }) =>
    startedAt === undefined ? [] : [new Date(startedAt).getTime()],
  );
  // The service tells the start by its own clock.
  const aheadMs = (await serviceTime()) - Date.now();
  const isAnother = starts.length > 0 && Math.min(...starts) - aheadMs > cancelledAt + LATEST_START_MS;
  return run && !isAnother ? run.id : null;
}

/** Undefined while the service says that the run still works; null when it knows none. */
async function endRun(runId: string) {
  const refusal = await requestPlanRunCancel(runId).then(
    () => null,
    (error) => {
      // One that has ended by itself can't be cancelled.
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
