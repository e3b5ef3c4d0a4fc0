// Lets some users read slightly outdated data, as from database replicas that lag behind.

import type { FastifyInstance, FastifyRequest } from 'fastify';
import { type Fields, readFields, readNumber, readText } from './read';
import { createSenderSetting } from './senderSetting';
import type { Service } from './service';

declare module 'fastify' {
  interface FastifyContextConfig {
    /** For routes that only read, although they aren't GET requests. */
    changesNothing?: boolean;
  }
}

/** The routes for the user's data. Everything else is always current, such as sign-ins and files. */
const USER_DATA = /^\/(api|backend\/\w+\/rest)\//;

const isRead = ({ method, headers, routeOptions, url }: FastifyRequest) =>
  (method === 'GET' || method === 'HEAD' || routeOptions.config.changesNothing === true) &&
  !headers.upgrade &&
  USER_DATA.test(url);

const newLag = (milliseconds: number, alternates = false) => ({
  milliseconds,
  /** If true, only every second read of an address is outdated, as if one of two replicas lagged. */
  alternates,
  /** The addresses whose next response will be outdated. */
  outdatedNext: new Set<string>(),
});

/** `defaultLag` is in milliseconds, for users who have no lag of their own. */
export function addReadsLag(
  app: FastifyInstance,
  { senders, memory, docs, onNewUser }: Service,
  defaultLag: number,
) {
  const initialLag = newLag(defaultLag);
  const lags = createSenderSetting(senders, initialLag);
  memory.keepOldValuesFor(defaultLag);
  const setLag = (sender: string, options: Fields) => {
    const milliseconds = readNumber(options.readsLag, 0);
    memory.keepOldValuesFor(milliseconds);
    lags.set(sender, newLag(milliseconds, options.readsAlternate === true));
  };

  function lagOf(request: FastifyRequest) {
    const lag = lags.get(request);
    // Only the app's own requests have this header. The default lag doesn't apply to the browser test's.
    if (lag === initialLag && !request.headers['sec-fetch-mode']) return 0;
    // `delete` returns true if this response was to be outdated.
    if (!lag.alternates || lag.outdatedNext.delete(request.url)) return lag.milliseconds;
    lag.outdatedNext.add(request.url);
    return 0;
  }

  docs.describeTestUserOption(
    'readsLag: 1500',
    'the data that the user reads is 1500 ms old; changes and realtime messages aren’t delayed',
  );
  docs.describeTestUserOption(
    'readsAlternate: true',
    'with readsLag: only every second request to the same address gets old data',
  );
  onNewUser(({ id }, options) => {
    if ('readsLag' in options) setLag(id, options);
  });

  docs.describeTestRoute(
    'PUT /local/reads-lag',
    '{for, readsLag, readsAlternate}: changes these options of an existing user; 0 turns the lag off',
  );
  app.put('/local/reads-lag', async (request) => {
    const { for: sender, ...options } = readFields(request.body);
    setLag(readText(sender), options);
    return options;
  });

  app.addHook('preHandler', (request, _reply, done) => {
    if (isRead(request)) memory.readWithLag(lagOf(request), done);
    else done();
  });
}
