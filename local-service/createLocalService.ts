import { join } from 'node:path';
import websocket from '@fastify/websocket';
import Fastify from 'fastify';
import { addBodyParsers } from './core/bodies';
import { addBrowserApp } from './core/browserApp';
import { addFaults } from './core/faults';
import { findExports } from './core/findExports';
import { nameIgnoredFields } from './core/ignoredFields';
import { openLine } from './core/line';
import { refuseStrangers } from './core/neighbours';
import { addReadsLag } from './core/readsLag';
import { errorBody, ServiceError } from './core/ServiceError';
import { LANE_HEADER } from './core/senders';
import { type Area, createService } from './core/service';

export type LocalServiceOptions = {
  /** 0 takes a free one. */
  port: number;
  /** Only this machine reaches the service; "0.0.0.0" lets phones in the same network do so too. */
  host?: string;
  /** An exported browser app to serve from the same address. */
  staticFolder?: string;
  /** Compressing its files takes seconds, which only pays where sizes count or a network lies between. */
  compress?: boolean;
  /** By how many milliseconds each of its scripts comes late. */
  scriptLag?: number;
  /** Milliseconds there and back, as over a network. */
  lag?: number;
  /** A seed by which now and then a request fails. */
  rough?: string;
  /** How many milliseconds the reads of every browser are behind the changes. */
  lagging?: number;
  /** Hears of mails that would have been sent. */
  print?: (line: string) => void;
};

/** The account that a person signs in with. Its id stays: what a browser keeps outlives this service. */
export const readyAccount = {
  id: '3e05e363-7b1c-4326-a5d9-842e773df93f',
  email: 'maya@marrowtide.test',
  password: 'tidepool-lantern',
};

/** Everything that Marrowtide asks of its hosted service, on this machine and in memory. */
export async function createLocalService({
  port,
  host = '127.0.0.1',
  staticFolder,
  compress = true,
  scriptLag = 0,
  lag = 0,
  rough,
  lagging = 0,
  print = () => {},
}: LocalServiceOptions) {
  const app = Fastify({
    forceCloseConnections: true,
    // A busy client may take up a connection again just as it is closed.
    keepAliveTimeout: 10 * 60_000,
    bodyLimit: 64 * 1024 * 1024,
    rewriteUrl: enterLane,
  });
  const service = createService(print);

  refuseStrangers(app, host === '0.0.0.0');
  app.addHook('onRequest', async (request, reply) => {
    // The app may come from another address of this machine. No cookie is used.
    const isPlatform = request.url.startsWith('/backend/');
    reply.headers({
      'access-control-allow-origin': '*',
      'access-control-allow-methods': 'GET, HEAD, POST, PUT, PATCH, DELETE',
      'access-control-allow-headers': request.headers['access-control-request-headers'] ?? '*',
      // Of the headers of `/api/`, only a page of the service's own sees more than its type.
      ...(isPlatform && { 'access-control-expose-headers': 'Content-Range, X-Supabase-Api-Version' }),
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
      return reply.sendFile('index.html');
    }
    const error = new ServiceError(404, 'not_found', `Nothing answers ${request.method} ${request.url}`);
    return reply.code(404).send(errorBody(error, request.url));
  });

  addFaults(app, service, rough);
  addReadsLag(app, service, lagging);
  nameIgnoredFields(app, console.error);
  await app.register(websocket);
  for (const area of findExports<Area>(join(__dirname, 'areas')))
    app.register(async (scope) => area(scope, service));
  if (staticFolder) await addBrowserApp(app, staticFolder, { compress, scriptLag });
  else app.get('/', async (_request, reply) => reply.redirect('/local'));
  await app.ready();

  service.createUser({ ...readyAccount, name: 'Maya Lindqvist', workspace: true });
  await app.listen({ port: lag ? 0 : port, host });
  const address = app.server.address();
  const ownPort = typeof address === 'object' && address ? address.port : port;
  const line = lag ? await openLine(port, ownPort, lag) : undefined;
  const reachedAt = host === '0.0.0.0' ? '127.0.0.1' : host;
  return {
    origin: `http://${reachedAt}:${line?.port ?? ownPort}`,
    close() {
      line?.close();
      return app.close();
    },
  };
}

/** "/lane/NAME/…" is "…" in the lane NAME, for clients that can't add a header. */
function enterLane(request: { url?: string; headers: Record<string, string | string[] | undefined> }) {
  const [, lane, rest] = /^\/lane\/([\w-]+)(\/.*)$/.exec(request.url ?? '') ?? [];
  if (lane) request.headers[LANE_HEADER] = lane;
  return rest ?? request.url ?? '/';
}
