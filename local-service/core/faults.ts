import type { Socket } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { readFields, readNumber, readText } from './read';
import { createRoughWeather } from './roughWeather';
import { ServiceError } from './ServiceError';
import { bearerToken } from './senders';
import type { Service } from './service';

export type Fault = {
  /** Whom it meets: a user's id or address, or a lane; everybody when empty. */
  for: string;
  method: string;
  path: string;
  times: number;
  /** Milliseconds before the answer. */
  delay: number;
  /** Milliseconds until the connection is cut, in the middle of the answer if need be. */
  cut: number | null;
  /** The service acts, but nobody gets its answer. With a `status`, a gateway gives that in its place. */
  loseAnswer: boolean;
  /** The service acts, and the connection breaks in the middle of its answer. */
  halveAnswer: boolean;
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
    halveAnswer: values.halveAnswer === true,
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
const breakConnection = (socket: Socket) => endBy(socket, '200 OK\r\ncontent-length: 1\r\ncontent-length: 2');

const endBy = (socket: Socket, head: string) =>
  socket.write(`HTTP/1.1 ${head}\r\n\r\n`, () => socket.destroy());

/** Whoever begins to answer has acted by then, an event stream included. */
function loseAnswer({ raw }: FastifyReply, status: number) {
  const { socket, writeHead } = raw;
  raw.writeHead = (...head: unknown[]) => {
    if (socket && status) endBy(socket, `${status} Gateway\r\nconnection: close\r\ncontent-length: 0`);
    else if (socket) breakConnection(socket);
    return Reflect.apply(writeHead, raw, head);
  };
}

/** Its head tells the length of the whole. */
function halveAnswer({ raw }: FastifyReply) {
  const end = (answer: string) => {
    const bytes = Buffer.from(answer);
    return raw.write(bytes.subarray(0, bytes.length / 2), () => raw.socket?.destroy());
  };
  Object.assign(raw, { end });
}

/** Lets chosen requests fail in chosen ways. */
export function addFaults(app: FastifyInstance, service: Service, rough?: string) {
  const { accounts, senders, guide } = service;
  const faults = new Set<Fault>();
  const weather = rough ? createRoughWeather(service, rough) : undefined;

  guide.call(
    'POST /local/faults',
    `lets coming requests fail
    for: a user's id or address, or a lane; without it everybody
    method, path: the start of the address, such as "/backend/sg/auth/v1/token?grant_type=refresh"
    times: 1 unless told otherwise
    delay: milliseconds before the answer
    cut: milliseconds until the connection breaks, 0 before the service has done anything
    loseAnswer: true, and the service does what it was asked, but the answer never arrives; with a status, that does
    halveAnswer: true, and only the first half of the answer arrives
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

  guide.call('GET /local/rough-weather?journey=', 'what it has spoiled for the users of a journey');
  app.get<{ Querystring: { journey?: string } }>('/local/rough-weather', async ({ query }) =>
    weather?.spoiledFor(query.journey ?? ''),
  );

  /** Takes one time off the first fault that is meant for the request. */
  const take = (request: FastifyRequest) => {
    if (faults.size === 0) return undefined;
    const names = senders.names(request);
    const found = [...faults].find(
      (fault) =>
        (!fault.for || names.includes(fault.for)) &&
        (!fault.method || fault.method === request.method) &&
        request.url.startsWith(fault.path),
    );
    if (found && --found.times <= 0) faults.delete(found);
    return found;
  };

  // Before the handlers, but after the body was read, which may name the sender.
  app.addHook('preHandler', async (request: FastifyRequest, reply: FastifyReply) => {
    if (request.url.startsWith('/local/')) return;
    const fault = take(request) ?? weather?.meet(request);
    if (!fault) return;

    const { delay = 0, cut = null, status = 0, code = '', message = '' } = fault;
    if (fault.expireToken) accounts.expireToken(bearerToken(request) ?? '');
    if (delay > 0) await wait(delay);
    if (cut === 0) {
      reply.hijack();
      breakConnection(request.raw.socket);
      return;
    }
    if (fault.loseAnswer) return loseAnswer(reply, status);
    if (fault.halveAnswer) halveAnswer(reply);
    // By then the connection may carry the next answer.
    const cutOff = () => reply.raw.writableFinished || request.raw.socket.destroy();
    if (cut !== null) setTimeout(cutOff, cut).unref();
    if (status) throw new ServiceError(status, code, message);
  });
}
