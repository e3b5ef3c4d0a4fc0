import { randomUUID } from 'node:crypto';
import { html, page } from '../../core/page';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { type AppConnection, appConnections } from '../../records/appConnections';
import { originOf } from '../../records/files';
import { returnAddress } from '../../records/returnAddress';

const NAMES = new Map([
  ['gmail', 'Gmail'],
  ['slack', 'Slack'],
  ['googledrive', 'Google Drive'],
  ['onedrive', 'OneDrive'],
]);

/** The service hears of a finished sign-in only a little later. */
const NEWS_MS = 1500;

const newConnection = (slug: string, isConnected: boolean): AppConnection => ({
  slug,
  name: NAMES.get(slug) ?? slug,
  isConnected,
  connectedAccountId: randomUUID(),
});

/** Connecting the user's apps, and ending that. */
const agentConnections: Area = (app, service) => {
  const { of, replace } = appConnections(service);
  const signIns = new Map<string, { connection: AppConnection; returnTo: string }>();

  service.guide.userOption('connectedApps: true', 'one connected app, and one whose sign-in is unfinished');
  service.onNewUser(
    ({ id }, options) =>
      options.connectedApps === true &&
      replace(id, [newConnection('gmail', true), newConnection('slack', false)]),
  );

  app.get('/api/agent/connections', async (request) => {
    const all = of((await service.senders.signedIn(request)).account.id);
    return {
      connected: all.filter((one) => one.isConnected),
      pending: all.filter((one) => !one.isConnected),
      available: [],
    };
  });

  app.post('/api/agent/connections', async (request) => {
    const { id } = (await service.senders.signedIn(request)).account;
    const toolkit = readText(readFields(request.body).toolkit);
    const known = of(id).find(({ slug }) => slug === toolkit);
    if (known)
      return {
        alreadyConnected: known.isConnected,
        alreadyPending: !known.isConnected,
        connectedAccountId: known.connectedAccountId,
      };

    const connection = newConnection(toolkit, false);
    replace(id, [...of(id), connection]);
    signIns.set(connection.connectedAccountId, {
      connection,
      returnTo: returnAddress(request, 'marrowtide://auth/composio/callback'),
    });
    return { redirectUrl: `${originOf(request)}/local/apps/${connection.connectedAccountId}` };
  });

  app.delete<{ Querystring: { connectedAccountId?: string } }>('/api/agent/connections', async (request) => {
    const { id } = (await service.senders.signedIn(request)).account;
    replace(
      id,
      of(id).filter(({ connectedAccountId }) => connectedAccountId !== request.query.connectedAccountId),
    );
    return { success: true };
  });

  app.get<{ Params: { id: string }; Querystring: { allow?: string } }>(
    '/local/apps/:id',
    async (request, reply) => {
      const signIn = signIns.get(request.params.id);
      if (!signIn) throw new ServiceError(400, 'INVALID_STATE', 'This sign-in is over');
      const { connection, returnTo } = signIn;
      if (request.query.allow) {
        setTimeout(() => Object.assign(connection, { isConnected: true }), NEWS_MS).unref();
        return reply.redirect(returnTo);
      }
      return reply.type('text/html').send(
        page(
          `Connect ${connection.name}`,
          html`<p>This page stands for the app's own. Marrowtide would like to work with your account.</p>
<form><button name="allow" value="1">Allow</button></form>`,
        ),
      );
    },
  );
};

export default agentConnections;
