import type { QueryFilters } from '@tanstack/react-query';
import { queryClient } from '@/services/queryClient';
import { onUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';

const BURST_MS = [0, 1000, 3000, 7000, 15_000];

/**
 * Loads a list several times in a row, because the service learns of a new connection only some moments after the user
 * has returned.
 */
export function createRefreshBursts(list: QueryFilters) {
  let retainCount = 0;
  let burst: AbortController | undefined;
  onUserChange(() => burst?.abort());

  /** If a fetch is running, waits for it instead of starting another: a slow one must not be started five times. */
  const markStale = () => queryClient.invalidateQueries(list, { cancelRefetch: false });

  async function refreshAfter(delayMs: number, signal: AbortSignal) {
    await wait(delayMs, signal);
    const wasFetching = queryClient.isFetching(list) > 0;
    await markStale();
    // If the last step only waited for a running fetch, that one had started earlier, and its result may be too old.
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

    /** Bursts run only while a caller retains them. Returns a function that releases them. */
    retain() {
      retainCount += 1;
      return () => {
        retainCount -= 1;
        if (retainCount === 0) burst?.abort();
      };
    },
  };
}
