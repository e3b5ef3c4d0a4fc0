// What phones and browsers have, and Node.js 20 hasn't.
globalThis.window ??= globalThis;
globalThis.requestAnimationFrame ??= (draw) => setTimeout(() => draw(Date.now()));
globalThis.cancelAnimationFrame ??= (frame) => clearTimeout(frame);

let WebSocket;
Object.defineProperty(globalThis, 'WebSocket', {
  configurable: true,
  get: () => WebSocket ?? require('./WebSocket'),
  set: (standIn) => {
    WebSocket = standIn;
  },
});

// Generated cases are the same in every run, so that a test turns red by a change and not by chance.
jest.mock('fast-check', () => {
  const fc = jest.requireActual('fast-check');
  fc.configureGlobal({ seed: Number(process.env.PROPERTY_SEED ?? 1) });
  return fc;
});
