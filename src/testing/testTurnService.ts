import { EventEmitter, once } from 'node:events';
import { createServer, type IncomingHttpHeaders, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { getAppBaseUrl } from '@/services/requests';
import { settings } from '@/services/settings';
import type { StreamCallbacks, StreamHandle } from '@/turns/data/turnTypes';
import { signInNewUser } from './testUser';

export type ReceivedRequest = { call: string; headers: IncomingHttpHeaders; body: unknown };

type Responder = (response: ServerResponse, request: ReceivedRequest) => unknown;

/** For tests: signs a user in, and starts a service whose responses the test writes, byte by byte. */
export async function startTurnService() {
  await signInNewUser();
  const received: ReceivedRequest[] = [];
  let respond: Responder = (response) => response.end();

  const server = createServer(async (request, response) => {
    let text = '';
    for await (const piece of request) text += piece;
    const call = `${request.method} ${request.url}`;
    received.push({ call, headers: request.headers, body: text && JSON.parse(text) });
    respond(response, received[received.length - 1] as ReceivedRequest);
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  // The app reads the address of its API only once, here. Signing in still uses the local service.
  const { webOrigin } = settings;
  settings.webOrigin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  getAppBaseUrl();
  settings.webOrigin = webOrigin;

  return {
    received,
    /** Sets the response to every request from now on. */
    answer: (next: Responder) => {
      respond = next;
      received.length = 0;
    },
    stop: async () => {
      const closed = once(server, 'close');
      server.close();
      server.closeAllConnections();
      await closed;
    },
  };
}

export const dataLine = (frame: unknown) => `data: ${JSON.stringify(frame)}\n\n`;

export const textLine = (content: string) => dataLine({ type: 'text_delta', content });

/** Follows a turn, and records what it reports. Each report is also an event, for which `next` waits. */
export function recordTurn(
  start: (callbacks: StreamCallbacks) => StreamHandle,
  callbacks: Partial<StreamCallbacks> = {},
) {
  const reports: unknown[] = [];
  const events = new EventEmitter();
  const note = (name: string, value: unknown) => {
    reports.push(value);
    events.emit(name, value);
  };
  const handle = start({
    onToken: (token) => note('token', token),
    onKeepalive: () => note('keepalive', 'still there'),
    onComplete: (reply) => note('end', { reply }),
    onError: (error) => note('end', { ...error, error: error.message }),
    ...callbacks,
  });
  return { reports, handle, next: (name: 'token' | 'keepalive' | 'end') => once(events, name) };
}

/** Waits long enough for anything that might still arrive. */
export const silence = () => new Promise((resolve) => setTimeout(resolve, 50));
