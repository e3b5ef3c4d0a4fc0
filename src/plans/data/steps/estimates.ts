import { asOneOf } from '@/services/parse';
import { PLAN_STEP_MODES, type PlanDocument, type PlanStep, type PlanStepMode } from '../planDocument';
import type { StepOutputs } from '../run/stepOutputs';
import { PLAN_MAX_PARALLEL_STEPS, stepDepths } from './stepOrder';

/** A range of time, in seconds. */
export type Band = { min: number; max: number };

/** `volatile`: the time depends on what the step finds. */
const STEP_MODE_PROFILES: Record<PlanStepMode, Band & { volatile?: true }> = {
  fast: { min: 5, max: 20 },
  deep_think: { min: 20, max: 90 },
  code: { min: 20, max: 75 },
  creative: { min: 15, max: 60 },
  research: { min: 30, max: 150, volatile: true },
  agent: { min: 25, max: 180, volatile: true },
  images: { min: 15, max: 60 },
  audio: { min: 10, max: 45, volatile: true },
  music: { min: 45, max: 180 },
  video: { min: 90, max: 400, volatile: true },
  workbench: { min: 20, max: 120 },
  workspace: { min: 60, max: 600, volatile: true },
};

/** How many seconds earlier steps took, by mode. */
export type Observations = Record<string, number[] | undefined>;

export function observationsFromRunSteps(outputs: StepOutputs, steps: PlanStep[]): Observations {
  const observations: Observations = {};
  for (const { key, mode } of steps) {
    const { status, startedAt = 0, ranAt: endedAt = 0 } = outputs[key] ?? {};
    const start = new Date(startedAt).getTime();
    const seconds = (endedAt - start) / 1000;
    // 15 minutes or more are an outlier.
    if (status === 'completed' && asOneOf(PLAN_STEP_MODES, mode) && start && seconds > 0 && seconds < 900) {
      observations[mode] = [...(observations[mode] ?? []), seconds];
    }
  }
  return observations;
}

/** Returns the range of earlier times, with a margin of 25%. From four samples on, the extremes are left out. */
function bandFromSamples(samples: number[] = []): Band | null {
  if (samples.length < 2) return null;
  const sorted = [...samples].sort((a, b) => a - b);
  const typical = sorted.length >= 4 ? sorted.slice(1, -1) : sorted;
  return { min: Math.min(...typical) * 0.75, max: Math.max(...typical) * 1.25 };
}

/** Steps of the same depth run in parallel, but only a few at a time. */
export function estimatePlan(plan: PlanDocument, history: Observations = {}) {
  const depths = stepDepths(plan.steps);
  const steps = plan.steps.map(({ key, mode, title }) => {
    const knownMode = asOneOf(PLAN_STEP_MODES, mode);
    const { volatile = false, ...profile } = STEP_MODE_PROFILES[knownMode ?? 'fast'];
    const observed = knownMode && bandFromSamples(history[knownMode]);
    // `calibrated`: the estimate comes from earlier steps of this mode.
    return { key, title, seconds: observed ?? profile, calibrated: observed !== null, volatile };
  });

  const seconds = { min: 0, max: 0 };
  let maxParallelism = 0;
  for (const depth of new Set(depths)) {
    const bands = steps.filter((_, index) => depths[index] === depth).map((step) => step.seconds);
    // Each round takes as long as its slowest step.
    const rounds = Math.ceil(bands.length / PLAN_MAX_PARALLEL_STEPS);
    seconds.min += rounds * Math.max(...bands.map(({ min }) => min));
    seconds.max += rounds * Math.max(...bands.map(({ max }) => max));
    maxParallelism = Math.max(maxParallelism, Math.min(bands.length, PLAN_MAX_PARALLEL_STEPS));
  }
  return { steps, seconds, maxParallelism, approximate: steps.some(({ volatile }) => volatile) };
}

function formatDuration(seconds: number) {
  if (seconds < 60) return `${Math.round(seconds)}s`;
  const minutes = seconds / 60;
  if (minutes < 60) return `${Math.round(minutes)} min`;
  const [hours, rest] = [Math.floor(minutes / 60), Math.round(minutes % 60)];
  return rest === 0 ? `${hours}h` : `${hours}h ${rest}m`;
}

export const formatDurationRange = ({ min, max }: Band) =>
  [...new Set([min, max].map(formatDuration))].join('–');
