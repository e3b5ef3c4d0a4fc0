const { subscribe } = require('node:diagnostics_channel');
const { TestEnvironment } = require('jest-environment-node');

// A worker with nothing left to do would tidy its memory for longer than Jest waits.
process.once('beforeExit', () => process.exit());

/** What `fetch` sends and receives by. */
const sockets = new Set();
subscribe('undici:client:connected', ({ socket }) => {
  sockets.add(socket);
  socket.once('close', () => sockets.delete(socket));
});

/**
 * An app never ends by itself: its timers renew tokens and keep sockets alive. So after each file
 * it is switched off, and whatever it still waited for is dropped.
 */
module.exports = class extends TestEnvironment {
  #switch = new AbortController();

  constructor(...context) {
    super(...context);
    const { signal } = this.#switch;
    const timers = new Set();
    for (const name of ['setTimeout', 'setInterval']) {
      this.global[name] = new Proxy(this.global[name], {
        apply(start, self, request) {
          const timer = Reflect.apply(start, self, request);
          if (signal.aborted) clearTimeout(timer);
          else timers.add(timer);
          return timer;
        },
      });
    }
    signal.addEventListener('abort', () => timers.forEach(clearTimeout));
    this.global.switchedOff = signal;
  }

  teardown() {
    this.#switch.abort();
    for (const socket of sockets) socket.unref();
    return super.teardown();
  }
};
