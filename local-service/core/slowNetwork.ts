import { once } from 'node:events';
import { type AddressInfo, connect, createServer, type Socket } from 'node:net';

/** The random numbers from 0 to 1 are the same in every run. */
function createRandom() {
  let state = 1;
  return () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
}

/**
 * Opens a port that forwards everything to the service with a delay. A round trip takes `lag` milliseconds on average.
 */
export async function openSlowPort(port: number, servicePort: number, lag: number) {
  const random = createRandom();

  function forward(from: Socket, to: Socket) {
    const pending: (() => void)[] = [];
    const deliverLater = (step: () => void) => {
      pending.push(step);
      // Timers may end in any order, but the data must arrive in the order it was sent.
      setTimeout(() => pending.shift()?.(), (lag * (0.5 + random())) / 2);
    };
    from.on('data', (bytes) => deliverLater(() => to.write(bytes)));
    from.on('close', () => deliverLater(() => to.destroySoon()));
    // Nothing to do, because a "close" event follows.
    from.on('error', () => {});
  }

  const server = createServer({ noDelay: true }, (client) => {
    const service = connect({ port: servicePort, host: '127.0.0.1', noDelay: true });
    forward(client, service);
    forward(service, client);
  }).listen(port, '127.0.0.1');
  await once(server, 'listening');
  return { port: (server.address() as AddressInfo).port, close: () => server.close() };
}
