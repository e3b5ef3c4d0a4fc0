/*
 * Checks how the draw loop cleans up after failures and how it keeps time. `start` builds a loop
 * on a fake GPU that records which objects exist and which uniforms were set. Frames come by hand:
 * the loop's request is stored in `nextFrame`, and `showFrame` runs it with a chosen time.
 */
import { createOrbLoop } from './orbLoop';
import { deriveOrbPalette } from './orbPalette';

let nextFrame: FrameRequestCallback | undefined;
beforeEach(() => {
  jest.useFakeTimers();
  nextFrame = undefined;
  // Replaced after the fake timers are installed, so that `getTimerCount` counts the sampling
  // interval but no frame requests.
  globalThis.requestAnimationFrame = (draw) => {
    nextFrame = draw;
    return 1;
  };
  globalThis.cancelAnimationFrame = () => {
    nextFrame = undefined;
  };
});
afterEach(() => jest.useRealTimers());

function showFrame(now: number) {
  const draw = nextFrame;
  // Cleared before drawing, because `draw` stores the request for the next frame here.
  nextFrame = undefined;
  draw?.(now);
}

/** Creates the loop with a fake GPU. Every call succeeds, except for those that `faults` replaces. */
function start(faults: object = {}) {
  const gpuObjects = new Set<object>();
  const uniforms: Record<string, number> = {};
  const create = () => [...gpuObjects.add({})].at(-1);
  const remove = (thing: object) => gpuObjects.delete(thing);
  const calls: Record<string | symbol, unknown> = {
    ...{ createShader: create, createProgram: create, createBuffer: create },
    ...{ deleteShader: remove, deleteProgram: remove, deleteBuffer: remove },
    getUniformLocation: (_: object, name: string) => name,
    uniform1f: (name: string, value: number) => Object.assign(uniforms, { [name]: value }),
    getShaderInfoLog: () => '',
    getProgramInfoLog: () => '',
    ...faults,
  };
  // Any other name gives a function that returns true, so status checks pass unless a fault
  // replaces them.
  const gl = new Proxy({}, { get: (_, name) => calls[name] ?? (() => true) }) as WebGLRenderingContext;
  const onFailure = jest.fn();
  const loop = createOrbLoop({ gl, endFrame() {} }, { seed: 0, size: 160, box: 368 }, onFailure);
  const run = () => loop?.run(() => ({ mode: 'listening', palette: deriveOrbPalette('') }));
  return { gpuObjects, uniforms, onFailure, loop, run };
}

test.each([
  ['the second shader', { getShaderParameter: jest.fn().mockReturnValueOnce(true) }],
  ['linking', { getProgramParameter: () => false }],
  ['the buffer', { createBuffer: () => null }],
])('when %s fails, nothing is left on the GPU', (_, faults) => {
  const { gpuObjects, onFailure, loop } = start(faults);
  expect([loop, gpuObjects.size, onFailure.mock.calls.length]).toEqual([null, 0, 1]);
});

test('an error while drawing ends the loop and its timer', () => {
  const { run, onFailure } = start({
    drawArrays() {
      throw new Error('The context is gone');
    },
  });
  run();
  showFrame(0);
  expect([nextFrame, jest.getTimerCount(), onFailure.mock.calls.length]).toEqual([undefined, 0, 1]);
});

test('neither a stall nor a pause makes the orb jump', () => {
  const { run, uniforms } = start();
  const pause = run();
  showFrame(0);
  showFrame(3000);
  // The long gap raises the usual step to about 0.025 s, and one step may be at most twice that,
  // 0.05 s.
  expect(uniforms.uRawTime).toBeCloseTo(1 / 60 + 0.05);
  pause?.();
  expect([nextFrame, jest.getTimerCount()]).toEqual([undefined, 0]);
  // A new run starts with the default step but keeps the loop's clock, so the minute's pause adds
  // just 1/60 s.
  run();
  showFrame(60_000);
  expect(uniforms.uRawTime).toBeCloseTo(2 / 60 + 0.05);
});
