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
  subscriptions: { id: number; wanted: Fields; matches: Condition }[];
};

/** Milliseconds from a write to the news of it, as with the real platform, which reads its database's log. */
const LATENCY = 50;

/** Row changes and broadcasts, sent to those who may see them. */
export function createRealtime(accounts: Accounts, tables: Tables) {
  const channels = new Set<Channel>();
  let lastSubscription = 0;

  const listenerOf = ({ session }: Channel) =>
    session && accounts.hasSession(session.id) ? session.account.id : undefined;

  /** The topic of a private channel names its only listener: "user:ID:notifications". */
  const ownsTopic = (channel: Channel) => {
    const owner = /^user:([^:]+)/.exec(channel.topic)?.[1];
    return owner !== undefined && owner === listenerOf(channel);
  };

  tables.onChange(({ table, type, row, old }: RowChange) => {
    const subject = type === 'DELETE' ? old : row;
    for (const channel of channels) {
      if (!mayRead(table, subject, listenerOf(channel))) continue;
      const ids = channel.subscriptions
        .filter(({ wanted }) => !wanted.table || wanted.table === table.definition.name)
        .filter(({ wanted }) => wanted.event === '*' || wanted.event === type)
        .filter(({ matches }) => matches(subject))
        .map(({ id }) => id);
      if (ids.length === 0) continue;
      const data = {
        schema: 'public',
        table: table.definition.name,
        type,
        commit_timestamp: now(),
        columns: [],
        record: row,
        old_record: old,
        errors: null,
      };
      setTimeout(() => channel.send('postgres_changes', { ids, data }), LATENCY).unref();
    }
  });

  /** Opens the channel that a "phx_join" message asks for; a private one only for its owner. */
  async function join(
    { send, region, topic }: Pick<Channel, 'send' | 'region' | 'topic'>,
    payload: Fields,
  ): Promise<Channel | null> {
    const config = readFields(payload.config);
    const subscriptions = readList(config.postgres_changes).map((entry) => {
      const wanted = readFields(entry);
      const [, column = '', filter = ''] = /^(\w+)=(.*)$/s.exec(readText(wanted.filter)) ?? [];
      return {
        id: ++lastSubscription,
        wanted,
        matches: column ? readCondition(column, filter) : () => true,
      };
    });
    const isPrivate = config.private === true;
    const channel: Channel = { send, region, topic, isPrivate, session: null, subscriptions };
    await identify(channel, payload);
    if (channel.isPrivate && !ownsTopic(channel)) return null;
    channels.add(channel);
    return channel;
  }

  async function identify(channel: Channel, payload: Fields) {
    const session = await accounts.verify(readText(payload.access_token));
    channel.session =
      typeof session === 'string' || session.account.region !== channel.region ? null : session;
  }

  return {
    /** Tells the listeners of a topic. Private messages reach private channels only. */
    broadcast(topic: string, event: string, payload: Fields, isPrivate = true) {
      for (const channel of channels) {
        if (channel.topic !== topic || channel.isPrivate !== isPrivate) continue;
        if (isPrivate && !ownsTopic(channel)) continue;
        channel.send('broadcast', { type: 'broadcast', event, payload });
      }
    },

    /** Serves one client. Messages are lists: [join reference, reference, topic, event, payload]. */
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
        const send = (outgoing: string, content: unknown, answered: unknown = null) =>
          socket.send(JSON.stringify([joinReference, answered, name, outgoing, content]));
        const reply = (status: string, response: Fields = {}) =>
          send('phx_reply', { status, response }, reference);

        if (event === 'phx_join') {
          leave(name);
          const channel = await join({ send, region, topic: name.replace('realtime:', '') }, payload);
          if (!channel) return reply('error', { reason: `Unauthorized: no access to ${name}` });
          joined.set(name, channel);
          return reply('ok', {
            postgres_changes: channel.subscriptions.map(({ id, wanted }) => ({ ...wanted, id })),
          });
        }
        if (event === 'access_token') {
          const channel = joined.get(name);
          if (channel) await identify(channel, payload);
        }
        if (event === 'phx_leave') leave(name);
        reply('ok');
      }

      // One after the other, so that a channel that is left while it still opens doesn't stay open.
      let latest = Promise.resolve();
      const next = (step: () => Promise<void> | void) => {
        latest = latest.then(step).catch((error) => console.error('[realtime]', error));
      };
      socket.on('message', (data, isBinary) => {
        // Binary messages are broadcasts of the client's own, which the app never sends.
        if (!isBinary) next(() => receive(String(data)));
      });
      socket.on('close', () => next(() => [...joined.keys()].forEach(leave)));
    },
  };
}
