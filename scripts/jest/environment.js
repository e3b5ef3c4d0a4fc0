const { setMaxListeners } = require('node:events');
const { TestEnvironment } = require('jest-environment-node');

/**
 * Stops the app's timers and connections after each test file, by the signal `switchedOff`. The app itself never ends,
 * because it renews tokens and keeps sockets open.
 */
module.exports = class extends TestEnvironment {
  #switch = new AbortController();

  constructor(...context) {
    super(...context);
    const { signal } = this.#switch;
    setMaxListeners(0, signal);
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
  }
};
