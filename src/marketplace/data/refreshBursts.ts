import type { QueryFilters } from '@tanstack/react-query';
import { queryClient } from '@/services/queryClient';
import { onUserChange } from '@/services/session/userChange';
import { wait } from '@/services/timing';

const BURST_MS = [0, 1000, 3000, 7000, 15_000];

/** The service learns of a new connection some moments after the user is back, so a list is read several times. */
export function createRefreshBursts(list: QueryFilters) {
  let owners = 0;
  let burst: AbortController | undefined;
  onUserChange(() => burst?.abort());

  /** A fetch that is running is joined: a slow one must not be started five times. */
  const markStale = () => queryClient.invalidateQueries(list, { cancelRefetch: false });

  async function step(delayMs: number, signal: AbortSignal) {
    await wait(delayMs, signal);
    const wasFetching = queryClient.isFetching(list) > 0;
    await markStale();
    // What the last step has joined was asked for earlier, and may be too old.
    if (wasFetching && delayMs === BURST_MS.at(-1) && !signal.aborted) await markStale();
  }

  return {
    /** A new burst takes the place of the one that runs. */
    refresh() {
      if (owners === 0) return;
      burst?.abort();
      burst = new AbortController();
      for (const delayMs of BURST_MS) step(delayMs, burst.signal).catch(() => {});
    },

    /** Bursts run only while somebody holds them. Returns how to let go. */
    retain() {
      owners += 1;
      return () => {
        owners -= 1;
        if (owners === 0) burst?.abort();
      };
    },
  };
}
