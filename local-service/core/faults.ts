import type { Socket } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { readFields, readNumber, readText } from './read';
import { ServiceError } from './ServiceError';
import { bearerToken } from './senders';
import type { Service } from './service';

type Fault = {
  /** Whom it meets: a user's id or address, or a lane; everybody when empty. */
  for: string;
  method: string;
  path: string;
  times: number;
  /** Milliseconds before the answer. */
  delay: number;
  /** Milliseconds until the connection is cut, in the middle of the answer if need be. */
  cut: number | null;
  /** The service acts, but nobody gets its answer. */
  loseAnswer: boolean;
  /** From now on the request's access token counts as expired. */
  expireToken: boolean;
  /** Answered instead of the real thing. */
  status: number;
  code: string;
  message: string;
};

const readFault = (input: unknown): Fault => {
  const values = readFields(input);
  return {
    for: readText(values.for).toLowerCase(),
    method: readText(values.method).toUpperCase(),
    path: readText(values.path, '/'),
    times: readNumber(values.times, 1),
    delay: readNumber(values.delay, 0),
    cut: typeof values.cut === 'number' ? values.cut : null,
    loseAnswer: values.loseAnswer === true,
    expireToken: values.expireToken === true,
    status: readNumber(values.status, 0),
    code: readText(values.code, 'FAULT'),
    message: readText(values.message, 'This fault was asked for.'),
  };
};

/**
 * Breaks a connection before the answer. When one closes without a word, a browser sends the request again by
 * itself, a POST too, and the app never hears of it: so a head comes first that no client can read.
 */
const breakConnection = (socket: Socket) =>
  socket.write('HTTP/1.1 200 OK\r\ncontent-length: 1\r\ncontent-length: 2\r\n\r\n', () => socket.destroy());

/** Whoever begins to answer has acted by then, an event stream included. */
function loseAnswer({ raw }: FastifyReply) {
  const { socket, writeHead } = raw;
  raw.writeHead = (...head: unknown[]) => {
    if (socket) breakConnection(socket);
    return Reflect.apply(writeHead, raw, head);
  };
}

/** Lets chosen requests fail in chosen ways. */
export function addFaults(app: FastifyInstance, { accounts, senders, guide }: Service) {
  const faults = new Set<Fault>();

  guide.call(
    'POST /local/faults',
    `lets coming requests fail
    for: a user's id or address, or a lane; without it everybody
    method, path: the start of the address, such as "/backend/sg/auth/v1/token?grant_type=refresh"
    times: 1 unless told otherwise
    delay: milliseconds before the answer
    cut: milliseconds until the connection breaks, 0 before the service has done anything
    loseAnswer: true, and the service does what it was asked, but the answer never arrives
    expireToken: true, and the request's access token is no longer accepted
    status: with code and message, instead of the real answer`,
  );
  guide.call('DELETE /local/faults?for=', 'lifts what is left of them');

  app.post('/local/faults', async (request) => {
    const fault = readFault(request.body);
    faults.add(fault);
    return fault;
  });
  app.delete<{ Querystring: { for?: string } }>('/local/faults', async (request) => {
    const name = readText(request.query.for).toLowerCase();
    for (const fault of faults) if (fault.for === name) faults.delete(fault);
    return {};
  });

  const find = (request: FastifyRequest) => {
    if (faults.size === 0 || request.url.startsWith('/local/')) return undefined;
    const names = senders.names(request);
    return [...faults].find(
      (fault) =>
        (!fault.for || names.includes(fault.for)) &&
        (!fault.method || fault.method === request.method) &&
        request.url.startsWith(fault.path),
    );
  };

  // Before the handlers, but after the body was read, which may name the sender.
  app.addHook('preHandler', async (request: FastifyRequest, reply: FastifyReply) => {
    const fault = find(request);
    if (!fault) return;
    fault.times -= 1;
    if (fault.times <= 0) faults.delete(fault);

    if (fault.expireToken) accounts.expireToken(bearerToken(request) ?? '');
    if (fault.delay > 0) await wait(fault.delay);
    if (fault.cut === 0) {
      reply.hijack();
      breakConnection(request.raw.socket);
      return;
    }
    if (fault.loseAnswer) loseAnswer(reply);
    if (fault.cut !== null) setTimeout(() => request.raw.socket.destroy(), fault.cut).unref();
    if (fault.status) throw new ServiceError(fault.status, fault.code, fault.message);
  });
}
