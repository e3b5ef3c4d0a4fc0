import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { push } from '@/services/device/system/push';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { keepChannelOpen } from '@/services/session/keepChannelOpen';
import { debounce } from '@/services/timing';
import { detectReconnect, watchNetworkStatus } from '@/services/useNetworkStatus';
import { stopAll } from '@/services/watchStores';

/** Also refreshes the feed at this interval, in case an event was lost. */
const SAFETY_INTERVAL_MS = 15 * 60_000;

let isStarted = false;

const refreshSoon = debounce(
  () => void queryClient.invalidateQueries({ queryKey: queryKeys.notifications.feed }),
  250,
);

/** Several calls in a row cause only one refresh, and calls in the background none. */
export function scheduleFeedRefresh() {
  if (isStarted && isInForeground()) refreshSoon();
}

/** Keeps the feed up to date until the returned function is called. */
export function keepFeedFresh(userId: string): () => void {
  isStarted = true;
  return stopAll([
    followChannel(userId),
    followForeground(),
    watchNetworkStatus(detectReconnect(scheduleFeedRefresh)),
    push.onArrival(scheduleFeedRefresh),
    () => {
      isStarted = false;
      refreshSoon.cancel();
    },
  ]);
}

const followChannel = (userId: string) =>
  keepChannelOpen({
    name: `user:${userId}:notifications`,
    isPrivate: true,
    addListeners: (channel) =>
      channel
        .on('broadcast', { event: 'changed' }, scheduleFeedRefresh)
        .on('broadcast', { event: 'inbox_changed' }, scheduleFeedRefresh),
    // After an interruption, the channel may have missed events.
    onOpened: (isFirst) => isFirst || scheduleFeedRefresh(),
    onReconnecting: (reason) => console.warn('[Notifications] Realtime channel is reconnecting', reason),
  });

function followForeground() {
  const startTimer = () => setInterval(scheduleFeedRefresh, SAFETY_INTERVAL_MS);
  let timer = isInForeground() ? startTimer() : undefined;
  const stop = onForegroundChange((isActive) => {
    clearInterval(timer);
    if (!isActive) return;
    timer = startTimer();
    scheduleFeedRefresh();
  });
  return () => {
    clearInterval(timer);
    stop();
  };
}
