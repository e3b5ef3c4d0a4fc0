import { requestCancelled } from './requests';

/** Rejects with an "AbortError" when `signal` is aborted. */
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
 * Runs the action with the values of the last call, `pauseMs` after it. If the calls don't pause, it runs `withinMs`
 * after the first of them, so that a crash can't lose everything.
 */
export function debounce<Values extends unknown[]>(
  action: (...values: Values) => void,
  pauseMs: number,
  { withinMs = Infinity } = {},
) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let waitingValues: Values | undefined;
  let mustRunBy = 0;

  function cancel() {
    clearTimeout(timer);
    waitingValues = undefined;
  }

  /** Runs a waiting action now, for example because its screen closes. */
  function flush() {
    const values = waitingValues;
    cancel();
    if (values) action(...values);
  }

  function call(...values: Values) {
    if (!waitingValues) mustRunBy = Date.now() + withinMs;
    cancel();
    waitingValues = values;
    timer = setTimeout(flush, Math.min(pauseMs, mustRunBy - Date.now()));
  }

  return Object.assign(call, { cancel, flush });
}

type Polling<Value> = {
  isDone: (value: Value) => boolean;
  /** The pause from the end of one read to the start of the next. */
  intervalMs: number | ((readings: number) => number);
  /** No read starts later than this after the first one. */
  timeoutMs?: number;
  maxReadings?: number;
  signal?: AbortSignal;
};

/**
 * Calls `read` at once, and again until `isDone` accepts the value. Resolves to null when the time or the number of
 * reads runs out, and rejects if `read` does. For data that a screen shows meanwhile, use a query with
 * `refetchInterval`.
 */
export async function pollUntil<Value>(
  read: () => Promise<Value>,
  { isDone, intervalMs, timeoutMs = Infinity, maxReadings = Infinity, signal }: Polling<Value>,
): Promise<Value | null> {
  const deadline = Date.now() + timeoutMs;
  if (signal?.aborted) throw requestCancelled();
  for (let readings = 1; ; readings++) {
    const value = await read();
    if (signal?.aborted) throw requestCancelled();
    if (isDone(value)) return value;

    const pause = typeof intervalMs === 'number' ? intervalMs : intervalMs(readings);
    if (readings >= maxReadings || Date.now() + pause > deadline) return null;
    await wait(pause, signal);
  }
}
