import type { FastifyInstance, FastifyRequest } from 'fastify';
import { type Fields, readFields, readNumber, readText } from './read';
import { createSenderSetting } from './senderSetting';
import type { Service } from './service';

declare module 'fastify' {
  interface FastifyContextConfig {
    /** The route changes nothing, though it is sent a body. */
    asks?: boolean;
  }
}

/** Sign-ins and a test's own calls are answered with what is now. */
const NEVER_BEHIND = /^\/(local|backend\/\w+\/auth)\//;

const isRead = ({ method, headers, routeOptions, url }: FastifyRequest) =>
  (method === 'GET' || method === 'HEAD' || routeOptions.config.asks === true) &&
  !headers.upgrade &&
  !NEVER_BEHIND.test(url);

/** Answers chosen users with what stood there a moment ago, as a hosted service does whose replicas lag behind. */
export function addReadsLag(app: FastifyInstance, { senders, past, guide, onNewUser }: Service) {
  const lags = createSenderSetting(senders, { milliseconds: 0 });
  const set = (name: string, options: Fields) => {
    const milliseconds = readNumber(options.readsLag, 0);
    past.keepFor(milliseconds);
    lags.set(name, { milliseconds });
  };

  guide.userOption(
    'readsLag: 1500',
    'reads answer with what stood there so many milliseconds ago; changes and realtime messages are at once',
  );
  onNewUser(({ id }, options) => {
    if ('readsLag' in options) set(id, options);
  });

  guide.call('PUT /local/reads-lag', '{for, readsLag: 1500}: the same for a user who is there; 0 ends it');
  app.put('/local/reads-lag', async (request) => {
    const { for: name, ...options } = readFields(request.body);
    set(readText(name), options);
    return options;
  });

  app.addHook('preHandler', (request, _reply, done) => {
    const { milliseconds } = lags.get(request);
    if (milliseconds > 0 && isRead(request)) past.readBehind(milliseconds, done);
    else done();
  });
}
