import { requestCancelled } from './requests';

/** A cancel by `signal` fails with an "AbortError". */
export const wait = (milliseconds: number, signal?: AbortSignal) =>
  new Promise<void>((resolve, reject) => {
    if (signal?.aborted) return reject(requestCancelled());
    const cancel = () => {
      clearTimeout(timer);
      reject(requestCancelled());
    };
    const timer = setTimeout(() => {
      signal?.removeEventListener('abort', cancel);
      resolve();
    }, milliseconds);
    signal?.addEventListener('abort', cancel);
  });

/**
 * Runs the action with the last call's values, once the calls have paused for so long. Where they never pause, as those
 * of somebody who writes on and on, it waits no longer than `withinMs`: a crash would take all of that along.
 */
export function debounce<Values extends unknown[]>(
  action: (...values: Values) => void,
  pauseMs: number,
  { withinMs = Infinity } = {},
) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waiting: Values | undefined;
  let latestAt = 0;

  function cancel() {
    clearTimeout(timer);
    waiting = undefined;
  }

  /** Runs what waits now: for a save, when its screen closes. */
  function flush() {
    const values = waiting;
    cancel();
    if (values) action(...values);
  }

  function call(...values: Values) {
    if (!waiting) latestAt = Date.now() + withinMs;
    cancel();
    waiting = values;
    timer = setTimeout(flush, Math.min(pauseMs, latestAt - Date.now()));
  }

  return Object.assign(call, { cancel, flush });
}

type Polling<Value> = {
  isDone: (value: Value) => boolean;
  /** From the end of one reading to the start of the next. */
  intervalMs: number | ((readings: number) => number);
  /** No reading starts later than this. */
  timeoutMs?: number;
  maxReadings?: number;
  signal?: AbortSignal;
};

/**
 * Reads at once, and again until the value is the awaited one; null when time or readings run out. A
 * reading that fails ends it, so `read` catches what may pass. What a screen shows while it waits is
 * better a query with `refetchInterval`.
 */
export async function pollUntil<Value>(
  read: () => Promise<Value>,
  { isDone, intervalMs, timeoutMs = Infinity, maxReadings = Infinity, signal }: Polling<Value>,
): Promise<Value | null> {
  const end = Date.now() + timeoutMs;
  if (signal?.aborted) throw requestCancelled();
  for (let readings = 1; ; readings++) {
    const value = await read();
    if (signal?.aborted) throw requestCancelled();
    if (isDone(value)) return value;

    const pause = typeof intervalMs === 'number' ? intervalMs : intervalMs(readings);
    if (readings >= maxReadings || Date.now() + pause > end) return null;
    await wait(pause, signal);
  }
}
