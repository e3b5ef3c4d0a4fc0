// What phones and browsers have, and Node.js 20 hasn't.
globalThis.window ??= globalThis;
globalThis.requestAnimationFrame ??= (draw) => setTimeout(() => draw(Date.now()));
globalThis.cancelAnimationFrame ??= (frame) => clearTimeout(frame);

let WebSocket;
Object.defineProperty(globalThis, 'WebSocket', {
  configurable: true,
  get: () => WebSocket ?? require('ws').WebSocket,
  set: (standIn) => {
    WebSocket = standIn;
  },
});
