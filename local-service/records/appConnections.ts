// The apps, such as Gmail, that users have connected with the assistant, or begun to connect. To connect one, the user
// allows the access on the page from `linkFor`, and is sent back to Marrowtide (`returnTo`).

import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { oncePerService } from '../core/service';
import { originOf } from './files';
import { returnAddress } from './returnAddress';
import { TOOLKITS } from './toolkits';

export type AppConnection = { slug: string; name: string; isConnected: boolean; connectedAccountId: string };

const RETURN_LINK = 'marrowtide://auth/composio/callback';

/**
 * The callback URL is a page of the hosted website. Browsers get the same page on their own site (`origin`), and phones
 * the URL's `deeplink`.
 */
function addressForCallback(
  { headers: { origin } }: FastifyRequest,
  { pathname, search, searchParams }: URL,
) {
  return origin ? new URL(pathname + search, origin).href : (searchParams.get('deeplink') ?? RETURN_LINK);
}

export const appConnections = oncePerService(({ memory }) => {
  const byUser = memory.createMap<AppConnection[]>();
  /** By `connectedAccountId`. */
  const connectionAttempts = new Map<string, { connection: AppConnection; returnTo: string }>();
  const connectionsOf = (userId: string) => byUser.get(userId) ?? [];
  const find = (userId: string, slug: string) =>
    connectionsOf(userId).find((connection) => connection.slug === slug);

  function add(userId: string, slug: string, isConnected = false) {
    const name = TOOLKITS.find((toolkit) => toolkit.slug === slug)?.name ?? slug;
    const connection = { slug, name, isConnected, connectedAccountId: randomUUID() };
    byUser.set(userId, [...connectionsOf(userId), connection]);
    return connection;
  }

  return {
    connectionsOf,
    find,
    add,
    findAttempt: (accountId: string) => connectionAttempts.get(accountId),

    remove(userId: string, accountId: string) {
      const others = connectionsOf(userId).filter(
        ({ connectedAccountId }) => connectedAccountId !== accountId,
      );
      const belongsToUser = others.length < connectionsOf(userId).length;
      if (belongsToUser) connectionAttempts.delete(accountId);
      byUser.set(userId, others);
    },

    /** Returns the page on which the user connects the app, or null if it is connected. */
    linkFor(request: FastifyRequest, userId: string, slug: string, callbackUrl?: string) {
      const connection = find(userId, slug) ?? add(userId, slug);
      if (connection.isConnected) return null;
      const returnTo = callbackUrl
        ? addressForCallback(request, new URL(callbackUrl))
        : returnAddress(request, RETURN_LINK);
      connectionAttempts.set(connection.connectedAccountId, { connection, returnTo });
      return `${originOf(request)}/local/apps/${connection.connectedAccountId}`;
    },
  };
});
