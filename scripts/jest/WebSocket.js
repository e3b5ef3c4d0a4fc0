const { WebSocket } = require('ws');

/** A WebSocket that closes when its test file has ended: see environment.js. */
module.exports = class extends WebSocket {
  constructor(...address) {
    super(...address);
    switchedOff.addEventListener('abort', () => {
      this.removeAllListeners().on('error', () => {});
      this.terminate();
    });
  }
};
