// Starts the local service, which simulates the hosted one, for tests and development. All its data is in memory.

import { join } from 'node:path';
import websocket from '@fastify/websocket';
import Fastify from 'fastify';
import { addBodyParsers } from './core/bodies';
import { addBrowserApp } from './core/browserApp';
import { addFaults } from './core/faults';
import { findExports } from './core/findExports';
import { refuseForeignSites } from './core/foreignSites';
import { warnAboutIgnoredFields } from './core/ignoredFields';
import { addReadsLag } from './core/readsLag';
import { errorBody, ServiceError } from './core/ServiceError';
import { LANE_HEADER } from './core/senders';
import { type Area, createService } from './core/service';
import { openSlowPort } from './core/slowNetwork';

export type LocalServiceOptions = {
  /** 0 chooses a free port. */
  port: number;
  /** By default, only this machine can reach the service. With "0.0.0.0", phones in the same network can too. */
  host?: string;
  /** The folder of an exported browser app to serve. */
  staticFolder?: string;
  /** Takes seconds, and is only useful for measuring sizes or over a network. */
  compress?: boolean;
  /** The delay of each of the app's scripts, in milliseconds. */
  scriptLag?: number;
  /** The simulated time of a round trip, in milliseconds. */
  networkLag?: number;
  /** If set, some requests fail at random. The same text always makes the same ones fail. */
  failureSeed?: string;
  /** Browsers read the service's data as it was this many milliseconds ago. */
  readsLag?: number;
  /** Receives a text about each mail that would have been sent. */
  print?: (line: string) => void;
};

/**
 * The account for signing in by hand. Its id never changes, because a browser keeps data about the user when the
 * service restarts.
 */
export const readyAccount = {
  id: '3e05e363-7b1c-4326-a5d9-842e773df93f',
  email: 'maya@marrowtide.test',
  password: 'tidepool-lantern',
};

/** The app's own API is behind a web host that refuses larger requests. */
const MAX_API_REQUEST_BYTES = 4.5 * 1024 * 1024;

export async function createLocalService({
  port,
  host = '127.0.0.1',
  staticFolder,
  compress = true,
  scriptLag = 0,
  networkLag = 0,
  failureSeed,
  readsLag = 0,
  print = () => {},
}: LocalServiceOptions) {
  const app = Fastify({
    forceCloseConnections: true,
    // Long, because a busy client might otherwise reuse a connection just when it is being closed.
    keepAliveTimeout: 10 * 60_000,
    bodyLimit: 64 * 1024 * 1024,
    rewriteUrl: readLane,
  });
  app.addHook('preValidation', async ({ url, headers }, reply) => {
    if (!url.startsWith('/api/') || !(Number(headers['content-length']) > MAX_API_REQUEST_BYTES)) return;
    // The host answers before the service does. So a browser hides the response from an app of another origin.
    reply.removeHeader('access-control-allow-origin');
    throw new ServiceError(413, 'PAYLOAD_TOO_LARGE', 'The request is too large');
  });
  const service = createService(print);

  refuseForeignSites(app, host === '0.0.0.0');
  app.addHook('onRequest', async (request, reply) => {
    // The app may be served from another address of this machine. It needs no cookies, so "*" is enough.
    const isSupabase = request.url.startsWith('/backend/');
    reply.headers({
      'access-control-allow-origin': '*',
      'access-control-allow-methods': 'GET, HEAD, POST, PUT, PATCH, DELETE',
      'access-control-allow-headers': request.headers['access-control-request-headers'] ?? '*',
      // Supabase exposes these headers. The app's own API exposes none.
      ...(isSupabase && { 'access-control-expose-headers': 'Content-Range, X-Supabase-Api-Version' }),
      'access-control-max-age': 7200,
      'x-supabase-api-version': '2024-01-01',
    });
    if (request.method === 'OPTIONS') return reply.code(204).send();
  });

  addBodyParsers(app);

  app.setErrorHandler<Error & { statusCode?: number; code?: string }>((error, request, reply) => {
    if (!(error instanceof ServiceError) && !error.statusCode) console.error(error);
    const refusal =
      error instanceof ServiceError
        ? error
        : new ServiceError(error.statusCode ?? 500, error.code ?? 'unexpected_failure', error.message);
    return reply.code(refusal.status).send(errorBody(refusal, request.url));
  });

  app.setNotFoundHandler((request, reply) => {
    const isPage = request.method === 'GET' && (request.headers.accept ?? '').includes('text/html');
    if (staticFolder && isPage && !/^\/(api|backend|local)\//.test(request.url)) {
      // All other paths are screens of the browser app.
      return reply.sendFile('index.html');
    }
    const error = new ServiceError(404, 'not_found', `Nothing answers ${request.method} ${request.url}`);
    return reply.code(404).send(errorBody(error, request.url));
  });

  addFaults(app, service, failureSeed);
  addReadsLag(app, service, readsLag);
  warnAboutIgnoredFields(app, console.error);
  await app.register(websocket);
  for (const area of findExports<Area>(join(__dirname, 'areas')))
    app.register(async (scope) => area(scope, service));
  if (staticFolder) await addBrowserApp(app, staticFolder, { compress, scriptLag });
  else app.get('/', async (_request, reply) => reply.redirect('/local'));
  await app.ready();

  service.createUser({ ...readyAccount, name: 'Maya Lindqvist', workspace: true });
  // With a simulated delay, the chosen port is the slow one, and the service itself uses any free port.
  await app.listen({ port: networkLag ? 0 : port, host });
  const address = app.server.address();
  const servicePort = typeof address === 'object' && address ? address.port : port;
  const slowPort = networkLag ? await openSlowPort(port, servicePort, networkLag) : undefined;
  const reachedAt = host === '0.0.0.0' ? '127.0.0.1' : host;
  return {
    origin: `http://${reachedAt}:${slowPort?.port ?? servicePort}`,
    close() {
      slowPort?.close();
      return app.close();
    },
  };
}

/**
 * Moves the name of a "lane" from the address to the header: "/lane/NAME/api/…" becomes "/api/…". A test gives this
 * name to its signed-out requests, to control only them.
 */
function readLane(request: { url?: string; headers: Record<string, string | string[] | undefined> }) {
  const [, lane, rest] = /^\/lane\/([\w-]+)(\/.*)$/.exec(request.url ?? '') ?? [];
  if (lane) request.headers[LANE_HEADER] = lane;
  return rest ?? request.url ?? '/';
}
