// Globals that phones and browsers have, but Node.js 20 lacks.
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

// Generates the same cases in every run.
jest.mock('fast-check', () => {
  const fc = jest.requireActual('fast-check');
  fc.configureGlobal({ seed: Number(process.env.PROPERTY_SEED ?? 1) });
  return fc;
});
