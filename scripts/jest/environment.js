const { setFlagsFromString } = require('node:v8');
const { runInNewContext } = require('node:vm');
const { TestEnvironment } = require('jest-environment-node');

setFlagsFromString('--expose-gc');
const collectGarbage = runInNewContext('gc');
/** In bytes. Of a worker with much more, the system clears away the memory for longer than Jest waits. */
const LARGEST_HEAP = 400e6;

// Jest kills a worker that is still there half a second after its dismissal, from which on it listens no more.
process.on('removeListener', (event) => event === 'message' && process.exit());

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

  async teardown() {
    this.#switch.abort();
    await super.teardown();
    if (process.memoryUsage().heapUsed > LARGEST_HEAP) collectGarbage();
  }
};
