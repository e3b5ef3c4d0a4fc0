const { WebSocket } = require('ws');

/** A WebSocket that closes when its test file's app is switched off: see environment.js. */
module.exports = class extends WebSocket {
  constructor(...address) {
    super(...address);
    switchedOff.addEventListener('abort', () => {
      this.removeAllListeners().on('error', () => {});
      this.terminate();
    });
  }
};
