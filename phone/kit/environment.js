const AppEnvironment = require('../../scripts/jest/environment');

// A worker with nothing left to do would tidy its memory for longer than Jest waits.
process.once('beforeExit', () => process.exit());

/**
 * An app never ends by itself: its timers renew tokens and keep sockets alive. So after each file
 * the phone is switched off, and whatever it still waited for is dropped.
 */
module.exports = class extends AppEnvironment {
  #switch = new AbortController();

  constructor(...context) {
    super(...context);
    const { signal } = this.#switch;
    const timers = new Set();
    for (const start of [setTimeout, setInterval]) {
      this.global[start.name] = (...timer) => {
        if (signal.aborted) return 0;
        // A number, as on a phone.
        const id = Number(start(...timer));
        timers.add(id);
        return id;
      };
    }
    signal.addEventListener('abort', () => timers.forEach(clearTimeout));
    this.global.switchedOff = signal;
  }

  teardown() {
    this.#switch.abort();
    return super.teardown();
  }
};
