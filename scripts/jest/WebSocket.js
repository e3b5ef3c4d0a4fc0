const { WebSocket } = require('ws');

/** Closes when its file's app is switched off: see environment.js. */
module.exports = class extends WebSocket {
  constructor(...address) {
    super(...address);
    switchedOff.addEventListener('abort', () => {
      this.removeAllListeners().on('error', () => {});
      this.terminate();
    });
  }
};
