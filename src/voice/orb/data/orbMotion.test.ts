/*
 * Plays voice levels through the synth and the orb driver, frame by frame, and checks the pose
 * they settle in. The other tests cover the microphone normaliser, the fit beside a caption, the
 * seed and the surface layout with plain numbers.
 */
import { createOrbDriver } from './orbDriver';
import { orbFitScale } from './orbGeometry';
import { type OrbMode, personaSeed } from './orbProps';
import { orbSurfaceLayout } from './orbUniforms';
import { createLevelSynth, createMicLevelNormaliser } from './voiceLevels';

// `orbGeometry` reads the height while it loads. 844 gives a core of 160, a canvas of 304 and a
// caption offset of -46.4.
jest.mock('react-native', () => ({ Dimensions: { get: () => ({ height: 844 }) } }));

function createOrb() {
  const [driver, synth] = [createOrbDriver(0.14, 0.08), createLevelSynth()];
  return function play(mode: OrbMode, seconds: number, { mic = 0, out = 0, fps = 60 } = {}) {
    // Copies each frame, as `update` returns the same object every time.
    const frames = Array.from({ length: Math.round(seconds * fps) }, () => ({
      ...driver.update(mode, synth.update(mic, out, 1 / fps)),
    }));
    return frames[frames.length - 1] as (typeof frames)[number];
  };
}

test('with a loud voice, the speaking orb becomes larger and brighter', () => {
  const frame = createOrb()('speaking', 30, { out: 1 });
  expect(Math.abs(frame.scale - 1.2018)).toBeLessThan(0.0103);
  expect(frame).toMatchObject({ halo: expect.closeTo(1.27), warp: expect.closeTo(1.43175), colorMix: 0 });
});

test.each([
  ['listening', { mic: 1 }, { energy: 0.9, colorMix: 1 }],
  ['listening', { out: 1 }, { energy: 0, colorMix: 0 }],
  ['muted', { mic: 1 }, { energy: 0, colorMix: 0 }],
  ['speaking', { mic: 1, out: 0.5 }, { energy: 0.9, colorMix: 0 }],
] as const)('%s with %j', (mode, levels, { energy, colorMix }) => {
  // `energy` is the larger of `out` and 0.9 × `mic`, and `out` counts only in `speaking`. In the
  // last row, the model's voice also keeps `colorMix` at 0, although the microphone is louder.
  expect(createOrb()(mode, 5, levels)).toMatchObject({
    energy: expect.closeTo(energy),
    colorMix: expect.closeTo(colorMix),
  });
});

test('the motion is the same at any frame rate, and the ignition fades', () => {
  const [slow, fast] = [30, 120].map((fps) => createOrb()('connecting', 0.5, { fps }));
  expect(slow?.ring).toBeCloseTo(fast?.ring ?? 0);
  // After 0.5 of 0.9 seconds, (1 - 0.56)³ or about 9% of the ignition is left.
  expect(slow?.ignite).toBeGreaterThan(0);
  expect(createOrb()('connecting', 1).ignite).toBe(0);
});

test('only a voice that begins while the model is speaking counts as barging in', () => {
  const synth = createLevelSynth();
  expect(synth.update(1, 0, 1 / 60)).toMatchObject({ bargeIn: 0, onset: 1 });
  expect(synth.update(1, 1, 1 / 60).bargeIn).toBe(0);
  // The invalid level must act as silence, so that the next `mic` of 1 is a new voice.
  synth.update(Number.NaN, 1, 5);
  expect(synth.update(1, 1, Number.NaN)).toMatchObject({ bargeIn: 1, dt: 1 / 60 });
});

test("a voice after silence moves the orb, and a steady hum soon doesn't", () => {
  const { push } = createMicLevelNormaliser();
  expect([0.001, 0.01, 0.01].map(push)).toEqual([0, 0, 0]);
  const levels = Array.from({ length: 1300 }, () => push(0.3));
  expect(levels[0]).toBeGreaterThan(0.95);
  expect(Math.max(...levels)).toBeLessThanOrEqual(1);
  expect(levels.indexOf(0)).toBeGreaterThan(1100);
  expect(levels.indexOf(0)).toBeLessThan(1250);
});

test.each([
  [0.97, 0.95],
  [0.4, 0.4],
  [0.39, 0],
  [1.3, 1],
])('with room for %d of the orb, it is scaled to %d', (room, fit) => {
  // 108 is the caption's 100 plus the margin of 8. Scales are rounded down to steps of 0.05, so
  // 0.97 gives 0.95, while 0.39 gives 0.35, which is below the minimum of 0.4.
  expect(orbFitScale(108 + room * (304 - 46.4), 100)).toBe(fit);
});

test('the seed of a name, the scale before measuring, and the surface on a dense screen', () => {
  expect([personaSeed('abc'), personaSeed(null), orbFitScale(0, 100)]).toEqual([0.966, 0, 1]);
  expect(orbSurfaceLayout(368, 3)).toEqual({ dpr: 1.5, sizeDp: 184, scale: 2 });
});
