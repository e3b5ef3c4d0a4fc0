/*
 * Runs a self-renewing timer for each query client. `schedule` reads the cached list, notes since
 * when each meeting has had its status, and waits as long as `nextPollDelayMs` says. Fresh data, a
 * focus change and the end of a refetch all lead back to it, so the pace follows the cache.
 */
import { focusManager, hashKey, type QueryClient } from '@tanstack/react-query';
import { queryKeys } from '@/services/queryKeys';
import type { MeetingListPage } from './meeting';
import { nextPollDelayMs, type StatusSince, trackStatusSince } from './pollPace';

const queryKey = queryKeys.meetings.list;

/** Refetches the newest meetings while one of them is in progress. */
function startPoller(client: QueryClient) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let statusSince: StatusSince = new Map();
  let isStopped = false;

  function schedule() {
    clearTimeout(timer);
    if (isStopped || !focusManager.isFocused()) return;
    const meetings = client.getQueryData<MeetingListPage>(queryKey)?.meetings ?? [];
    statusSince = trackStatusSince(statusSince, meetings, Date.now());
    const delay = nextPollDelayMs(meetings, statusSince, Date.now());
    if (delay === null) return;
    // `finally` also runs when a refetch brings no new data, so a failed one doesn't end the
    // polling.
    timer = setTimeout(
      () => client.refetchQueries({ queryKey, exact: true, type: 'active' }).finally(schedule),
      delay,
    );
  }

  const stopWatchingCache = client.getQueryCache().subscribe((event) => {
    const isNewData = event.type === 'updated' && event.action.type === 'success';
    if (isNewData && event.query.queryHash === hashKey(queryKey)) schedule();
  });
  const stopWatchingFocus = focusManager.subscribe(schedule);
  schedule();

  return () => {
    // A refetch may still be under way, and its `finally` would set a new timer without this flag.
    isStopped = true;
    clearTimeout(timer);
    stopWatchingCache();
    stopWatchingFocus();
  };
}

const pollers = new Map<QueryClient, { callers: number; stop: () => void }>();

/** Starts a poller that all callers share. It stops once each of them has called the returned function. */
export function retainMeetingsPoller(client: QueryClient): () => void {
  const poller = pollers.get(client) ?? { callers: 0, stop: startPoller(client) };
  pollers.set(client, poller);
  poller.callers++;
  return () => {
    if (--poller.callers > 0) return;
    poller.stop();
    pollers.delete(client);
  };
}
