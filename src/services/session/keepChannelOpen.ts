/** A realtime channel brings changes in the service's database, such as new messages in a chat. */

import type { RealtimeChannel } from '@supabase/supabase-js';
import { onForegroundChange } from '../device/system/foreground';
import { getCurrentSession } from './session';
import { clientFor, getActiveRegionIdSync } from './supabase';

/**
 * The pauses before each attempt to reopen a channel. After the last one, it stays closed until the app returns to the
 * foreground.
 */
const PAUSES_MS = [500, 2000, 5000, 15_000, 60_000];

/** A channel that was open for this long gets all its attempts back. */
const HEALTHY_AFTER_MS = 30_000;

/**
 * For each open channel, a promise that resolves when the server has closed it. Until then, a second screen of the same
 * chat waits: the client would return the same channel, which accepts no new listeners.
 */
const openChannels = new Map<string, Promise<unknown>>();

function markAsOpen(name: string) {
  let markAsClosed = () => {};
  const closed = new Promise<void>((resolve) => {
    markAsClosed = resolve;
  });
  openChannels.set(name, closed);
  return () => {
    openChannels.delete(name);
    markAsClosed();
  };
}

type ChannelOptions = {
  name: string;
  isPrivate?: boolean;
  addListeners: (channel: RealtimeChannel) => void;
  /** Called each time the channel was opened, to load what has happened in the meantime. */
  onOpened?: (isFirst: boolean) => void;
  onReconnecting?: (reason: string) => void;
};

/**
 * Keeps a realtime channel open until the returned function is called. The client itself reconnects after a lost
 * connection. But when a channel's token expires, the server closes it, so this opens a new one.
 */
export function keepChannelOpen({
  name,
  isPrivate,
  addListeners,
  onOpened,
  onReconnecting,
}: ChannelOptions): () => void {
  // Keeps the client, as `supabase` is another one after a switch of region.
  const client = clientFor(getActiveRegionIdSync());
  let state:
    | { status: 'opening' | 'waitingForForeground' | 'stopped' }
    | { status: 'open'; channel: RealtimeChannel; since: number; markAsClosed: () => void }
    | { status: 'waitingToRetry'; timer: ReturnType<typeof setTimeout> };
  let attempts = 0;
  let openCount = 0;

  async function openChannel() {
    state = { status: 'opening' };
    // If there is no fresh token now, the client retries when it has one.
    await getCurrentSession()
      .then(() => client.realtime.setAuth())
      .catch(() => {});
    // Another waiting screen may open the channel first.
    while (state.status === 'opening' && openChannels.has(name)) await openChannels.get(name);
    if (state.status !== 'opening') return;

    const channel = client.channel(name, { config: { private: isPrivate ?? false } });
    state = { status: 'open', channel, since: Date.now(), markAsClosed: markAsOpen(name) };
    addListeners(channel);
    channel.subscribe((status) => {
      if (state.status !== 'open' || state.channel !== channel) return;
      if (status === 'SUBSCRIBED') onOpened?.(openCount++ === 0);
      else if (status === 'CLOSED') {
        state.markAsClosed();
        reopenLater(Date.now() - state.since);
      } else onReconnecting?.(status);
    });
  }

  function reopenLater(openForMs: number) {
    if (openForMs >= HEALTHY_AFTER_MS) attempts = 0;
    const pause = PAUSES_MS[attempts++];
    state = pause
      ? { status: 'waitingToRetry', timer: setTimeout(openChannel, pause) }
      : { status: 'waitingForForeground' };
  }

  const stopWatching = onForegroundChange((isActive) => {
    if (!isActive || state.status !== 'waitingForForeground') return;
    attempts = 0;
    void openChannel();
  });
  void openChannel();

  return () => {
    const last = state;
    state = { status: 'stopped' };
    stopWatching();
    if (last.status === 'waitingToRetry') clearTimeout(last.timer);
    if (last.status !== 'open') return;
    void Promise.resolve(client.removeChannel(last.channel)).then(last.markAsClosed, last.markAsClosed);
  };
}
