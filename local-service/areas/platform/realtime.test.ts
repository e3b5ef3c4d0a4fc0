/*
 * Checks over real client connections that realtime events reach only the user they concern, and
 * that a channel ends with its token. The helpers turn the client's callbacks into promises, so
 * that a test can wait for a subscription before it causes a change; an event sent earlier would
 * be missed. Events are collected in arrays, which the tests compare at the end. Each test then
 * removes its channels, so that no connection outlives it.
 */
import type { RealtimeChannel } from '@supabase/supabase-js';
import { testClients } from '../../testClients';

const { call, createUser, signIn } = testClients();

const subscribed = (channel: RealtimeChannel) =>
  new Promise<string>((resolve) => {
    // Later statuses have no effect, as a promise settles only once.
    channel.subscribe((status) => resolve(status));
  });

/** The service reports row changes only after its "system" message. */
const watching = (channel: RealtimeChannel) =>
  new Promise<string>((resolve) => {
    channel.on('system', {}, ({ status }) => resolve(status)).subscribe();
  });

/**
 * Looks every 5 ms until there is at least one entry. It has no limit of its own, so a missing
 * event shows up as a test that times out.
 */
const arrival = async (seen: unknown[]) => {
  while (seen.length === 0) await new Promise((resolve) => setTimeout(resolve, 5));
};

test('row changes and private messages reach their owner, and nobody else', async () => {
  const [owner, stranger] = await Promise.all([createUser(), createUser()]);
  const own = await signIn(owner);
  const other = await signIn(stranger);
  const topic = `user:${owner.id}:notifications`;
  const ownRows: unknown[] = [];
  const otherRows: unknown[] = [];
  const messages: unknown[] = [];

  // Both users ask for the owner's row by default. The stranger's empty list therefore shows that
  // the service withholds the row, not that the filter missed it.
  const watch = ({ supabase }: typeof own, seen: unknown[], filter = `id=eq.${owner.id}`) =>
    watching(
      supabase
        .channel('profile-changes')
        .on('postgres_changes', { event: 'UPDATE', schema: 'public', table: 'profiles', filter }, (change) =>
          seen.push(change.new),
        ),
    );
  expect(await watch(own, ownRows)).toBe('ok');
  expect(await watch(other, otherRows)).toBe('ok');

  const listen = ({ supabase }: typeof own) =>
    subscribed(
      supabase
        .channel(topic, { config: { private: true } })
        .on('broadcast', { event: 'changed' }, ({ payload }) => messages.push(payload)),
    );
  expect(await listen(own)).toBe('SUBSCRIBED');
  // The topic is private and contains the owner's id, so the stranger is refused.
  expect(await listen(other)).toBe('CHANNEL_ERROR');

  await call('PATCH', '/api/user/profile', { color_theme: 'sage' }, own.headers);
  await call('PATCH', '/api/user/profile', { color_theme: 'gold' }, other.headers);
  await call('POST', '/local/broadcasts', { topic, event: 'changed', payload: { unseen: 2 } });
  // Waiting for the owner's events first gives the stranger's list time to fill, if it wrongly
  // would.
  await Promise.all([arrival(ownRows), arrival(messages)]);

  expect(ownRows).toMatchObject([{ id: owner.id, color_theme: 'sage' }]);
  expect(messages).toEqual([{ unseen: 2 }]);
  expect(otherRows).toEqual([]);
  await Promise.all([own.supabase.removeAllChannels(), other.supabase.removeAllChannels()]);
});

test('a channel is closed when its token expires', async () => {
  const { supabase } = await signIn(await createUser({ tokenLifetime: 2 }));
  // Otherwise the client would renew the token, and the channel would stay open.
  await supabase.auth.stopAutoRefresh();
  const statuses: string[] = [];
  await new Promise<void>((resolve) => {
    supabase.channel('any').subscribe((status) => {
      // Recorded before the promise resolves, so that the closing status is in the list too.
      statuses.push(status);
      if (status !== 'SUBSCRIBED') resolve();
    });
  });
  expect(statuses).toEqual(['SUBSCRIBED', 'CLOSED']);
  await supabase.removeAllChannels();
});
