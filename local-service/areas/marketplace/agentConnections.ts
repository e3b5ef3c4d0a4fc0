// Simulates the routes that connect apps such as Gmail with the assistant. One page replaces all their sign-in pages.

import { allowsEmptyJson } from '../../core/bodies';
import { html, page } from '../../core/page';
import { readFields, readText } from '../../core/read';
import { ServiceError } from '../../core/ServiceError';
import type { Area } from '../../core/service';
import { appConnections } from '../../records/appConnections';

/** How long after the sign-in the service reports the app as connected. */
const REPORT_DELAY_MS = 1500;

/**
 * The routes under `/api/agent/connections` take the user from the session, while the sign-in page
 * finds its connection by the attempt's id in its own path. The list, the links and the page share
 * the records behind `connections`.
 */
const agentConnections: Area = (app, service) => {
  const connections = appConnections(service);

  service.docs.describeTestUserOption(
    'connectedApps: true',
    'Gmail is connected; connecting Slack was started, but not finished',
  );
  service.onNewUser(({ id }, options) => {
    // The check is for exactly `true`; another truthy value, such as the text 'true', adds no
    // connections.
    if (options.connectedApps !== true) return;
    connections.add(id, 'gmail', true);
    connections.add(id, 'slack');
  });

  app.get('/api/agent/connections', async (request) => {
    const all = connections.connectionsOf((await service.senders.requireSession(request)).account.id);
    return {
      connected: all.filter((one) => one.isConnected),
      pending: all.filter((one) => !one.isConnected),
      available: [],
    };
  });

  app.post('/api/agent/connections', async (request) => {
    const { id } = (await service.senders.requireSession(request)).account;
    const { toolkit: slug, callbackUrl } = readFields(request.body);
    const toolkit = readText(slug);
    // The callback may be absent, but one that is given must be an absolute URL. `URL.canParse`
    // gets no base here, so a path such as `/done` ends in a 400 before any link is made.
    if (callbackUrl !== undefined && !URL.canParse(readText(callbackUrl)))
      throw new ServiceError(400, 'INVALID_CALLBACK', 'This is no address');
    // A toolkit the user already has gets no second link. The answer describes the existing
    // connection instead: for a pending one, `alreadyConnected` is false and `alreadyPending` is
    // true.
    const known = connections.find(id, toolkit);
    if (!known) return { redirectUrl: connections.linkFor(request, id, toolkit, readText(callbackUrl)) };
    return {
      alreadyConnected: known.isConnected,
      alreadyPending: !known.isConnected,
      connectedAccountId: known.connectedAccountId,
    };
  });

  app.delete<{ Querystring: { connectedAccountId?: string } }>(
    '/api/agent/connections',
    allowsEmptyJson,
    async (request) => {
      const { id } = (await service.senders.requireSession(request)).account;
      connections.remove(id, request.query.connectedAccountId ?? '');
      return { success: true };
    },
  );

  app.get<{ Params: { id: string }; Querystring: { answer?: string } }>(
    '/local/apps/:id',
    async (request, reply) => {
      const attempt = connections.findAttempt(request.params.id);
      if (!attempt) throw new ServiceError(400, 'INVALID_STATE', 'This sign-in is over');
      const { connection, returnTo } = attempt;
      const { answer } = request.query;
      // The change is made in place on the stored connection, so the app still sees it as pending
      // when it returns and has to ask again later. Answering "cancel" leaves `isConnected` as it
      // was. `unref` keeps the timer from holding the process open.
      if (answer === 'allow')
        setTimeout(() => Object.assign(connection, { isConnected: true }), REPORT_DELAY_MS).unref();
      // The form has no action or method, so its buttons load this same route again with
      // `?answer=allow` or `?answer=cancel`. Without an answer, the page itself is sent.
      if (answer) return reply.redirect(returnTo);
      return reply.type('text/html').send(
        page(
          `Connect ${connection.name}`,
          html`<p>This page stands for the app's own. Marrowtide would like to work with your account.</p>
<form><button name="answer" value="allow">Allow</button><button class="quiet" name="answer" value="cancel">Cancel</button></form>`,
        ),
      );
    },
  );
};

export default agentConnections;
