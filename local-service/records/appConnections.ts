import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import { perService } from '../core/service';
import { originOf } from './files';
import { returnAddress } from './returnAddress';
import { TOOLKITS } from './toolkits';

export type AppConnection = { slug: string; name: string; isConnected: boolean; connectedAccountId: string };

const RETURN_LINK = 'marrowtide://auth/composio/callback';

/** The callback is a page of the service's site, which is the browser app's too; to a phone it passes on the way. */
function calledBack({ headers: { origin } }: FastifyRequest, { pathname, search, searchParams }: URL) {
  return origin ? new URL(pathname + search, origin).href : (searchParams.get('deeplink') ?? RETURN_LINK);
}

/** The apps in which agents may act for each user. One that isn't connected waits for the user's sign-in. */
export const appConnections = perService(({ past }) => {
  const byUser = past.createMap<AppConnection[]>();
  const signIns = new Map<string, { connection: AppConnection; returnTo: string }>();
  const of = (userId: string) => byUser.get(userId) ?? [];
  const find = (userId: string, slug: string) => of(userId).find((connection) => connection.slug === slug);

  function add(userId: string, slug: string, isConnected = false) {
    const name = TOOLKITS.find((toolkit) => toolkit.slug === slug)?.name ?? slug;
    const connection = { slug, name, isConnected, connectedAccountId: randomUUID() };
    byUser.set(userId, [...of(userId), connection]);
    return connection;
  }

  return {
    of,
    find,
    add,
    signIn: (accountId: string) => signIns.get(accountId),

    remove(userId: string, accountId: string) {
      const others = of(userId).filter(({ connectedAccountId }) => connectedAccountId !== accountId);
      if (others.length < of(userId).length) signIns.delete(accountId);
      byUser.set(userId, others);
    },

    /** The page on which the user lets agents into an app; none for one that is connected. */
    linkFor(request: FastifyRequest, userId: string, slug: string, callbackUrl?: string) {
      const connection = find(userId, slug) ?? add(userId, slug);
      if (connection.isConnected) return null;
      const returnTo = callbackUrl
        ? calledBack(request, new URL(callbackUrl))
        : returnAddress(request, RETURN_LINK);
      signIns.set(connection.connectedAccountId, { connection, returnTo });
      return `${originOf(request)}/local/apps/${connection.connectedAccountId}`;
    },
  };
});
