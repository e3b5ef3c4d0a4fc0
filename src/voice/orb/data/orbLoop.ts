import type { GpuContext } from '@/services/device/screen/GpuSurface.types';
import { createOrbDriver } from './orbDriver';
import type { OrbPalette } from './orbPalette';
import { compileOrbProgram } from './orbProgram';
import { type OrbLevelSources, type OrbMode, readRawLevels } from './orbProps';
import { type OrbShape, packOrbUniforms } from './orbUniforms';
import {
  createLevelSynth,
  createMicLevelNormaliser,
  DEFAULT_STEP,
  LEVEL_SAMPLE_MS,
  MAX_STEP,
  peakHold,
} from './voiceLevels';

export type OrbInputs = OrbLevelSources & { mode: OrbMode; palette: OrbPalette };

/** Reads both voice levels at a fixed rate, whatever the frame rate is. */
function sampleLevels(read: () => OrbLevelSources) {
  const normalisers = { mic: createMicLevelNormaliser(), out: createMicLevelNormaliser() };
  const peaks = { mic: 0, out: 0 };
  const latest = { mic: 0, out: 0 };
  let sampledAt: number | null = null;

  const timer = setInterval(() => {
    const now = Date.now();
    const step = Math.min(0.25, Math.max(0, sampledAt === null ? LEVEL_SAMPLE_MS : now - sampledAt) / 1000);
    sampledAt = now;
    const raw = readRawLevels(read());
    for (const voice of ['mic', 'out'] as const) {
      peaks[voice] = peakHold(peaks[voice], raw[voice], step);
      latest[voice] = normalisers[voice].push(peaks[voice]);
    }
  }, LEVEL_SAMPLE_MS);
  return { latest, stop: () => clearInterval(timer) };
}

export type OrbLoop = NonNullable<ReturnType<typeof createOrbLoop>>;

/** Draws the orb. Returns null if that isn't possible. Calls `onFailure` then, and also if drawing fails later. */
export function createOrbLoop({ gl, endFrame }: GpuContext, shape: OrbShape, onFailure: () => void) {
  let program: ReturnType<typeof compileOrbProgram>;
  try {
    program = compileOrbProgram(gl);
  } catch {
    onFailure();
    return null;
  }
  // How much and how quickly a voice makes the orb grow.
  const driver = createOrbDriver(0.14, 0.08);
  const synth = createLevelSynth();
  let seconds = 0;
  let usualStep: number | null = null;

  /** Draws until the returned function is called. */
  function run(read: () => OrbInputs) {
    const levels = sampleLevels(read);
    let drawnAt: number | null = null;
    let request = requestAnimationFrame(drawFrame);

    function drawFrame(now: number) {
      const sinceLast = drawnAt === null ? DEFAULT_STEP : Math.min(MAX_STEP, (now - drawnAt) / 1000);
      drawnAt = now;
      usualStep = usualStep === null ? sinceLast : usualStep + 0.1 * (sinceLast - usualStep);
      // Keeps the orb from jumping after a single late frame.
      const step = Math.min(sinceLast, 2 * usualStep);
      seconds += step;
      try {
        const { mode, palette } = read();
        const frame = driver.update(mode, synth.update(levels.latest.mic, levels.latest.out, step));
        program.draw(packOrbUniforms(frame, palette, seconds, shape));
        endFrame();
        request = requestAnimationFrame(drawFrame);
      } catch {
        levels.stop();
        onFailure();
      }
    }

    return () => {
      levels.stop();
      cancelAnimationFrame(request);
    };
  }

  return { run, release: program.release };
}
