// Lets tests break requests. For example, this loses the response to a user's next POST:
// POST /local/faults { "for": USER_ID, "method": "POST", "loseAnswer": true }
// If the service was started with `--rough`, other requests fail as well, at random.

import type { Socket } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { createRandomFailures } from './randomFailures';
import { readFields, readNumber, readText } from './read';
import { ServiceError } from './ServiceError';
import { bearerToken } from './senders';
import type { Service } from './service';

export type Fault = {
  /**
   * A user's id or email address, or the name that a test gives to its signed-out requests ("lane"). Empty for
   * everybody.
   */
  for: string;
  method: string;
  path: string;
  times: number;
  /** In milliseconds. */
  delay: number;
  /** Cuts the connection after this many milliseconds, or with 0 before the request is handled. */
  cut: number | null;
  /** The request is handled, but its response is lost, or replaced by an empty one with `status`. */
  loseAnswer: boolean;
  halveAnswer: boolean;
  expireToken: boolean;
  /** Without `loseAnswer`, refuses the request with this status, `code` and `message`. 0 means no error. */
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
 * Sends an invalid response with two lengths. If the connection was only closed, a browser would repeat the request,
 * even a POST.
 */
const breakConnection = (socket: Socket) =>
  endWithHead(socket, '200 OK\r\ncontent-length: 1\r\ncontent-length: 2');

const endWithHead = (socket: Socket, head: string) =>
  socket.write(`HTTP/1.1 ${head}\r\n\r\n`, () => socket.destroy());

/** Replaces the response only when the route begins to send it, so that the request takes effect. */
function loseAnswer({ raw }: FastifyReply, status: number) {
  const { socket, writeHead } = raw;
  raw.writeHead = (...head: unknown[]) => {
    if (socket && status) endWithHead(socket, `${status} Gateway\r\nconnection: close\r\ncontent-length: 0`);
    else if (socket) breakConnection(socket);
    // The route still writes its own response, which the client ignores.
    return Reflect.apply(writeHead, raw, head);
  };
}

/** The headers still have the full length, so the client notices the loss. */
function halveAnswer({ raw }: FastifyReply) {
  const end = (answer: string) => {
    const bytes = Buffer.from(answer);
    return raw.write(bytes.subarray(0, bytes.length / 2), () => raw.socket?.destroy());
  };
  Object.assign(raw, { end });
}

/** The `failureSeed` (from `--rough`) decides which requests fail at random. */
export function addFaults(app: FastifyInstance, service: Service, failureSeed?: string) {
  const { accounts, senders, docs } = service;
  const faults = new Set<Fault>();
  const randomFailures = failureSeed ? createRandomFailures(service, failureSeed) : undefined;

  docs.describeTestRoute(
    'POST /local/faults',
    `makes the next requests fail, or delays them
    for: whose requests
    method, path: which requests; the path is the start of an address, such as "/backend/sg/auth/v1/token?grant_type=refresh"
    times: how many requests (default: 1)
    delay: milliseconds to wait before the request is handled
    cut: milliseconds until the connection breaks; with 0, the request isn't handled
    loseAnswer: true handles the request, but its response is lost; with a status, an empty response with that status arrives instead
    halveAnswer: true handles the request, but only the first half of its response arrives
    expireToken: true makes the request's access token expire first
    status, code, message: an error that is sent instead of handling the request`,
  );
  docs.describeTestRoute('DELETE /local/faults?for=', 'removes the remaining faults with the same “for”');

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

  docs.describeTestRoute(
    'GET /local/rough-weather?journey=',
    'the requests that failed at random in the browser test with this name; only if the service was started with --rough',
  );
  app.get<{ Querystring: { journey?: string } }>('/local/rough-weather', async ({ query }) =>
    randomFailures?.failedRequestsOf(query.journey ?? ''),
  );

  /** Also counts the fault as used once. */
  const nextFaultFor = (request: FastifyRequest) => {
    if (faults.size === 0) return undefined;
    const senderNames = senders.namesOf(request);
    const found = [...faults].find(
      (fault) =>
        (!fault.for || senderNames.includes(fault.for)) &&
        (!fault.method || fault.method === request.method) &&
        request.url.startsWith(fault.path),
    );
    if (found && --found.times <= 0) faults.delete(found);
    return found;
  };

  // Runs after the body was parsed, because the body may identify the sender.
  app.addHook('preHandler', async (request: FastifyRequest, reply: FastifyReply) => {
    if (request.url.startsWith('/local/')) return;
    const fault = nextFaultFor(request) ?? randomFailures?.failureFor(request);
    if (!fault) return;

    // A random failure has only some of these fields.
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
    // Once the response is complete, the client may already use the connection for its next request.
    const cutUnlessComplete = () => reply.raw.writableFinished || request.raw.socket.destroy();
    if (cut !== null) setTimeout(cutUnlessComplete, cut).unref();
    if (status) throw new ServiceError(status, code, message);
  });
}
