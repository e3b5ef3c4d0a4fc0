import type { RealtimeChannel } from '@supabase/supabase-js';
import { onForegroundChange } from '../device/system/foreground';
import { getCurrentSession } from './session';
import { clientFor, getActiveRegionIdSync } from './supabase';

/** Before each try to join again. After the last one the channel rests until the app next comes to the front. */
const PAUSES_MS = [500, 2000, 5000, 15_000, 60_000];

/** A channel that held for so long has all its tries again. */
const HEALTHY_AFTER_MS = 30_000;

/**
 * By name, until the server has let the channel go: so long the client gives the old one for its name, which takes
 * no new listeners. Whoever comes later, as a second screen of one chat does, waits for it.
 */
const held = new Map<string, Promise<unknown>>();

function hold(name: string) {
  let end = () => {};
  const holding = new Promise<void>((resolve) => {
    end = resolve;
  });
  held.set(name, holding);
  return () => {
    held.delete(name);
    end();
  };
}

type ChannelPlan = {
  name: string;
  isPrivate?: boolean;
  /** Adds the listeners, to each new channel. */
  listen: (channel: RealtimeChannel) => void;
  /** What happened while nobody listened has to be read now. */
  onJoined?: (isFirst: boolean) => void;
  /** The connection failed; the client mends that by itself. */
  onReconnecting?: (reason: string) => void;
};

/**
 * Keeps a realtime channel open until the returned function is called. The server closes a channel
 * whose token has expired, and the client never joins that one again.
 */
export function keepChannel({ name, isPrivate, listen, onJoined, onReconnecting }: ChannelPlan): () => void {
  // The region's own client: after a switch of region, `supabase` would not know the channel.
  const client = clientFor(getActiveRegionIdSync());
  let state:
    | { status: 'preparing' | 'resting' | 'stopped' }
    | { status: 'open'; channel: RealtimeChannel; since: number; letGo: () => void }
    | { status: 'pausing'; timer: ReturnType<typeof setTimeout> };
  let tries = 0;
  let joins = 0;

  async function join() {
    state = { status: 'preparing' };
    // Where no fresh token can be had, the client goes on trying with whichever it gets later.
    await getCurrentSession()
      .then(() => client.realtime.setAuth())
      .catch(() => {});
    while (state.status === 'preparing' && held.has(name)) await held.get(name);
    if (state.status !== 'preparing') return;

    const channel = client.channel(name, { config: { private: isPrivate ?? false } });
    state = { status: 'open', channel, since: Date.now(), letGo: hold(name) };
    listen(channel);
    channel.subscribe((status) => {
      if (state.status !== 'open' || state.channel !== channel) return;
      if (status === 'SUBSCRIBED') onJoined?.(joins++ === 0);
      else if (status === 'CLOSED') {
        state.letGo();
        joinLater(Date.now() - state.since);
      } else onReconnecting?.(status);
    });
  }

  function joinLater(heldMs: number) {
    if (heldMs >= HEALTHY_AFTER_MS) tries = 0;
    const pause = PAUSES_MS[tries++];
    state = pause ? { status: 'pausing', timer: setTimeout(join, pause) } : { status: 'resting' };
  }

  const stopWatching = onForegroundChange((isActive) => {
    if (!isActive || state.status !== 'resting') return;
    tries = 0;
    void join();
  });
  void join();

  return () => {
    const last = state;
    state = { status: 'stopped' };
    stopWatching();
    if (last.status === 'pausing') clearTimeout(last.timer);
    if (last.status !== 'open') return;
    void Promise.resolve(client.removeChannel(last.channel)).then(last.letGo, last.letGo);
  };
}
