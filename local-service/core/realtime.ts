// Simulates Supabase Realtime, which tells the app of changed rows and other events. Over one WebSocket, the app joins
// a channel for each topic, such as "user:ID:notifications".

import { decodeJwt } from 'jose';
import type { WebSocket } from 'ws';
import type { Accounts, Region, Session } from './accounts';
import { type Condition, readCondition } from './conditions';
import { type Fields, readFields, readList, readText } from './read';
import { mayRead } from './tableQuery';
import type { RowChange, Tables } from './tables';
import { now } from './time';

type Channel = {
  send: (event: string, payload: unknown) => void;
  region: Region;
  topic: string;
  isPrivate: boolean;
  session: Session | null;
  /** `requested` is what the client has asked for, such as `{ table: 'chats', event: 'UPDATE' }`. */
  subscriptions: { id: number; requested: Fields; matches: Condition }[];
  reportsRowChanges: boolean;
  expiry?: NodeJS.Timeout;
};

/** Milliseconds until a row change is reported. */
const LATENCY = 50;

/** Milliseconds from joining a channel until it reports row changes. */
const WATCH_DELAY = 400;

/** Postgres stores larger values outside of the row. Its log of changes leaves them out if they haven't changed. */
const MAX_SIZE_IN_ROW = 2000;

const withoutLargeUnchangedValues = (row: Fields, old: Fields) =>
  Object.fromEntries(
    Object.entries(row).filter(
      ([column, value]) => value !== old[column] || (JSON.stringify(value)?.length ?? 0) <= MAX_SIZE_IN_ROW,
    ),
  );

export function createRealtime(accounts: Accounts, tables: Tables) {
  const channels = new Set<Channel>();
  let lastSubscription = 0;

  const userIdOf = ({ session }: Channel) =>
    session && accounts.hasSession(session.id) ? session.account.id : undefined;

  /** Only the user whose id is in the topic may use a private channel: "user:ID:notifications". */
  const ownsTopic = (channel: Channel) => {
    const owner = /^user:([^:]+)/.exec(channel.topic)?.[1];
    return owner !== undefined && owner === userIdOf(channel);
  };

  tables.onChange(({ table, type, row, old }: RowChange) => {
    const changedRow = type === 'DELETE' ? old : row;
    for (const channel of channels) {
      if (!channel.reportsRowChanges || !mayRead(table, changedRow, userIdOf(channel))) continue;
      const ids = channel.subscriptions
        .filter(({ requested }) => !requested.table || requested.table === table.definition.name)
        .filter(({ requested }) => requested.event === '*' || requested.event === type)
        .filter(({ matches }) => matches(changedRow))
        .map(({ id }) => id);
      if (ids.length === 0) continue;
      const data = {
        schema: 'public',
        table: table.definition.name,
        type,
        commit_timestamp: now(),
        columns: [],
        record: type === 'UPDATE' ? withoutLargeUnchangedValues(row, old) : row,
        old_record: old,
        errors: null,
      };
      setTimeout(() => channel.send('postgres_changes', { ids, data }), LATENCY).unref();
    }
  });

  /** Returns null if the token has expired, or if the channel is private and doesn't belong to the user. */
  async function join(
    { send, region, topic }: Pick<Channel, 'send' | 'region' | 'topic'>,
    payload: Fields,
  ): Promise<Channel | null> {
    const config = readFields(payload.config);
    const subscriptions = readList(config.postgres_changes).map((entry) => {
      const requested = readFields(entry);
      // For example: `chat_id=eq.5`.
      const [, column = '', filter = ''] = /^(\w+)=(.*)$/s.exec(readText(requested.filter)) ?? [];
      return {
        id: ++lastSubscription,
        requested,
        matches: column ? readCondition(column, filter) : () => true,
      };
    });
    const isPrivate = config.private === true;
    const channel: Channel = {
      send,
      region,
      topic,
      isPrivate,
      session: null,
      subscriptions,
      reportsRowChanges: false,
    };
    // With any other invalid token, the client can still join public channels, but only gets public data.
    const hasExpired = (await updateSession(channel, payload)) === 'expired';
    if (hasExpired || (channel.isPrivate && !ownsTopic(channel))) return null;
    channels.add(channel);
    if (subscriptions.length > 0) setTimeout(() => watchRows(channel), WATCH_DELAY).unref();
    return channel;
  }

  const sendSystemMessage = (
    { send, topic }: Channel,
    extension: string,
    status: 'ok' | 'error',
    message: string,
  ) => send('system', { channel: topic, extension, status, message });

  function watchRows(channel: Channel) {
    if (!channels.has(channel)) return;
    channel.reportsRowChanges = true;
    sendSystemMessage(channel, 'postgres_changes', 'ok', 'Subscribed to PostgreSQL');
  }

  function closeAsExpired(channel: Channel) {
    if (!channels.delete(channel)) return;
    sendSystemMessage(channel, 'system', 'error', 'Token has expired 0 seconds ago');
    channel.send('phx_close', {});
  }

  /** Closes the channel when the token expires. Returns the session, or why the token isn't valid. */
  async function updateSession(channel: Channel, payload: Fields) {
    const token = readText(payload.access_token);
    const session = await accounts.verify(token);
    channel.session =
      typeof session === 'string' || session.account.region !== channel.region ? null : session;
    if (channel.session) {
      const lifetime = (decodeJwt(token).exp ?? 0) * 1000 - Date.now();
      clearTimeout(channel.expiry);
      channel.expiry = setTimeout(() => closeAsExpired(channel), lifetime).unref();
    }
    return session;
  }

  return {
    /** Sends to either the topic's private channels or its public ones. */
    broadcast(topic: string, event: string, payload: Fields, isPrivate = true) {
      for (const channel of channels) {
        if (channel.topic !== topic || channel.isPrivate !== isPrivate) continue;
        // The user's session may have ended since they joined.
        if (isPrivate && !ownsTopic(channel)) continue;
        channel.send('broadcast', { type: 'broadcast', event, payload });
      }
    },

    closeChannelsOf(userId: string) {
      for (const channel of channels) if (channel.session?.account.id === userId) closeAsExpired(channel);
    },

    /** Serves one client. Its messages are lists: [join reference, reference, topic, event, payload]. */
    connect(socket: WebSocket, region: Region) {
      const joined = new Map<string, Channel>();
      const leave = (topic: string) => {
        const channel = joined.get(topic);
        if (channel) channels.delete(channel);
        joined.delete(topic);
      };

      async function receive(text: string) {
        const [joinReference, reference, topic, event, body] = readList(JSON.parse(text));
        const name = readText(topic);
        const payload = readFields(body);
        const send = (outgoing: string, content: unknown, requestReference: unknown = null) =>
          socket.send(JSON.stringify([joinReference, requestReference, name, outgoing, content]));
        const reply = (status: string, response: Fields = {}) =>
          send('phx_reply', { status, response }, reference);

        if (event === 'phx_join') {
          leave(name);
          const channel = await join({ send, region, topic: name.replace('realtime:', '') }, payload);
          if (!channel) return reply('error', { reason: `Unauthorized: no access to ${name}` });
          joined.set(name, channel);
          return reply('ok', {
            postgres_changes: channel.subscriptions.map(({ id, requested }) => ({ ...requested, id })),
          });
        }
        if (event === 'access_token') {
          const channel = joined.get(name);
          if (channel) await updateSession(channel, payload);
        }
        if (event === 'phx_leave') leave(name);
        reply('ok');
      }

      // Handles messages one after the other, so that "phx_leave" can't overtake the "phx_join" that opens the channel.
      let lastStep = Promise.resolve();
      const runInOrder = (step: () => Promise<void> | void) => {
        lastStep = lastStep.then(step).catch((error) => console.error('[realtime]', error));
      };
      socket.on('message', (data, isBinary) => {
        // Binary messages are broadcasts by the client, which the app never sends.
        if (!isBinary) runInOrder(() => receive(String(data)));
      });
      socket.on('close', () => runInOrder(() => [...joined.keys()].forEach(leave)));
    },
  };
}
