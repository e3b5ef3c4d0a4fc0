import type { QueryFilters } from '@tanstack/react-query';
import { queryClient } from '@/services/queryClient';
import { onUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';

const REFRESH_AFTER_MS = [0, 1000, 3000, 7000, 15_000];

/** Loads a list several times in a row (a burst), because the service lists a newly connected app with a delay. */
export function createRefreshBursts(list: QueryFilters) {
  let retainCount = 0;
  let refreshing: AbortController | undefined;
  onUserChange(() => refreshing?.abort());

  /** Waits for a running fetch instead of starting another. Otherwise, a slow one would run five times. */
  const reload = () => queryClient.invalidateQueries(list, { cancelRefetch: false });

  async function refreshAfter(delayMs: number, signal: AbortSignal) {
    await wait(delayMs, signal);
    const wasFetching = queryClient.isFetching(list) > 0;
    await reload();
    // The fetch that was already running may have started too early, so the last refresh fetches again.
    if (wasFetching && delayMs === REFRESH_AFTER_MS.at(-1) && !signal.aborted) await reload();
  }

  return {
    /** Begins a burst, and stops the one before. */
    refresh() {
      if (retainCount === 0) return;
      refreshing?.abort();
      refreshing = new AbortController();
      for (const delayMs of REFRESH_AFTER_MS) refreshAfter(delayMs, refreshing.signal).catch(() => {});
    },

    /** Allows refreshes until the returned function is called. At other times, `refresh` does nothing. */
    retain() {
      retainCount += 1;
      return () => {
        retainCount -= 1;
        if (retainCount === 0) refreshing?.abort();
      };
    },
  };
}
