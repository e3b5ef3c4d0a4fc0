import { type PlanStep, SYNTHESIS_STEP_KEY } from '../planDocument';
import type { StepOutputs } from '../run/stepOutputs';

export const PLAN_MAX_PARALLEL_STEPS = 4;

/**
 * Returns for each step the length of the longest chain of steps before it: [0, 1, 1] if two steps need the first one.
 * In a cycle, a step that is reached again counts as 0.
 */
export function stepDepths(steps: PlanStep[]): number[] {
  const byKey = new Map(steps.map((step) => [step.key, step]));
  const depths = new Map<PlanStep, number>();

  function depthOf(step: PlanStep): number {
    const knownDepth = depths.get(step);
    if (knownDepth !== undefined) return knownDepth;
    depths.set(step, 0);
    const needed = step.depends_on.flatMap((key) => (key === step.key ? [] : (byKey.get(key) ?? [])));
    const depth = Math.max(-1, ...needed.map(depthOf)) + 1;
    depths.set(step, depth);
    return depth;
  }
  return steps.map(depthOf);
}

/** Returns the numbers, from 1, of the steps that this one depends on. */
export const neededNumbers = (step: PlanStep, steps: PlanStep[]) =>
  step.depends_on.map((key) => steps.findIndex((other) => other.key === key) + 1).filter(Boolean);

/**
 * Adjacent steps that can run at the same time. For a single step, `gate` says what it waits for: `{ all: 3 }` for all
 * three steps of the previous group, or `{ steps: [1, 4] }` for the first and the fourth step of the plan.
 */
export type StepGroup = { startIndex: number; size: number; gate?: { all: number } | { steps: number[] } };

/**
 * Groups the steps under headers. Returns none if no steps run at the same time, or if a step can run earlier than the
 * one above it.
 */
export function planStepGroups(steps: PlanStep[]): StepGroup[] {
  const depths = stepDepths(steps);
  const groups: StepGroup[] = [];
  for (const [index, depth] of depths.entries()) {
    const previousDepth = depths[index - 1] ?? -1;
    const group = groups.at(-1);
    if (depth < previousDepth) return [];
    if (group && depth === previousDepth) group.size++;
    else groups.push({ startIndex: index, size: 1 });
  }
  if (groups.every(({ size }) => size === 1)) return [];

  return groups.map((group, index) => {
    const step = steps[group.startIndex];
    return group.size === 1 && step ? { ...group, gate: gateOf(step, steps, groups[index - 1]) } : group;
  });
}

function gateOf(step: PlanStep, steps: PlanStep[], previous?: StepGroup): StepGroup['gate'] {
  const numbers = neededNumbers(step, steps).sort((a, b) => a - b);
  if (numbers.length === 0) return undefined;
  const isWholeGroup =
    previous &&
    previous.size > 1 &&
    numbers.length === previous.size &&
    numbers.every((number, index) => number === previous.startIndex + index + 1);
  return isWholeGroup ? { all: previous.size } : { steps: numbers };
}

/**
 * Returns the completed steps (and possibly the final result) that are out of date, because the step or one of its
 * inputs has changed.
 */
export function computeStaleKeys(steps: PlanStep[], outputs: StepOutputs): Set<string> {
  const stale = new Set<string>();
  const ranAt = (key: string) => outputs[key]?.ranAt ?? 0;
  const keys = steps.map(({ key }) => key);
  // Without any times of a run, nothing can be compared.
  if ([...keys, SYNTHESIS_STEP_KEY].every((key) => outputs[key]?.ranAt === undefined)) return stale;

  const finalResult = { key: SYNTHESIS_STEP_KEY, depends_on: keys, edited_at: 0 };
  for (const { key, depends_on, edited_at = 0 } of [...inDependencyOrder(steps), finalResult]) {
    const isOutdated =
      edited_at > ranAt(key) || depends_on.some((other) => stale.has(other) || ranAt(other) > ranAt(key));
    if (isOutdated && outputs[key]?.status === 'completed') stale.add(key);
  }
  return stale;
}

/**
 * Sorts the steps, so that each comes after those that it depends on. Steps in a cycle, and those that depend on them,
 * come last.
 */
function inDependencyOrder(steps: PlanStep[]) {
  const waiting = new Set(steps.map(({ key }) => key));
  const ordered: PlanStep[] = [];
  // Repeats this until a pass adds no step.
  for (let countBefore = -1; countBefore < ordered.length; ) {
    countBefore = ordered.length;
    for (const step of steps) {
      const isReady = waiting.has(step.key) && !step.depends_on.some((key) => waiting.has(key));
      if (!isReady) continue;
      waiting.delete(step.key);
      ordered.push(step);
    }
  }
  return [...ordered, ...steps.filter(({ key }) => waiting.has(key))];
}
