import type { QueryFilters } from '@tanstack/react-query';
import { queryClient } from '@/services/queryClient';
import { onUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';

const BURST_MS = [0, 1000, 3000, 7000, 15_000];

/** Loads a list several times in a row, because the service learns of a new connection with a delay. */
export function createRefreshBursts(list: QueryFilters) {
  let retainCount = 0;
  let burst: AbortController | undefined;
  onUserChange(() => burst?.abort());

  /** Waits for a running fetch instead of starting another. Otherwise, a slow one would run five times. */
  const markStale = () => queryClient.invalidateQueries(list, { cancelRefetch: false });

  async function refreshAfter(delayMs: number, signal: AbortSignal) {
    await wait(delayMs, signal);
    const wasFetching = queryClient.isFetching(list) > 0;
    await markStale();
    // The fetch that was already running may have started too early, so the last refresh fetches again.
    if (wasFetching && delayMs === BURST_MS.at(-1) && !signal.aborted) await markStale();
  }

  return {
    /** Starts a new burst, and stops the current one. */
    refresh() {
      if (retainCount === 0) return;
      burst?.abort();
      burst = new AbortController();
      for (const delayMs of BURST_MS) refreshAfter(delayMs, burst.signal).catch(() => {});
    },

    /** Refreshes run only while a caller needs them. Returns a function that ends this need. */
    retain() {
      retainCount += 1;
      return () => {
        retainCount -= 1;
        if (retainCount === 0) burst?.abort();
      };
    },
  };
}
