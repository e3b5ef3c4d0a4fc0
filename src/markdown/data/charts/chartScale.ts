/** An axis: its lowest and highest value, and the values written next to it, in ascending order. */
export type ChartScale = { lo: number; hi: number; ticks: number[] };

const MAX_STEPS = 5;
const MAX_TRIES = 12;

/** Returns an axis with round steps that includes all the values. */
export function chartScale(values: number[], includesZero: boolean): ChartScale | null {
  const known = values.filter(Number.isFinite);
  if (!known.length) return null;
  const lo = Math.min(...known);
  const hi = Math.max(...known);
  const [start, end] = includesZero ? withZero(lo, hi) : withMargins(lo, hi);

  // Begins with steps of about a quarter of the axis, and enlarges them until `MAX_STEPS` are enough.
  let step = niceStep((end - start) / 4);
  for (let tries = 0; tries < MAX_TRIES; tries++) {
    // Makes up for rounding errors.
    const first = Math.floor(start / step + 1e-9) * step;
    const count = Math.max(2, Math.ceil((end - first) / step - 1e-9));
    if (count <= MAX_STEPS) {
      const ticks = Array.from({ length: count + 1 }, (_, index) => rounded(first + index * step));
      return { lo: ticks[0] ?? lo, hi: ticks.at(-1) ?? hi, ticks };
    }
    step = niceStep(step * 1.5);
  }
  return { lo, hi, ticks: [lo, hi] };
}

function withZero(lo: number, hi: number) {
  const start = Math.min(0, lo);
  const end = Math.max(0, hi);
  return [start, start === 0 && end === 0 ? 1 : end] as const;
}

function withMargins(lo: number, hi: number) {
  const margin = lo === hi ? Math.abs(lo) * 0.05 || 1 : (hi - lo) * 0.08;
  return [lo - margin, hi + margin] as const;
}

function niceStep(wanted: number) {
  if (!Number.isFinite(wanted) || wanted <= 0) return 1;
  const power = 10 ** Math.floor(Math.log10(wanted));
  const factor = [1, 2, 2.5, 5].find((nice) => nice >= wanted / power) ?? 10;
  return rounded(factor * power);
}

const rounded = (value: number) => Number(value.toPrecision(12));

/** Returns a number from 0 to 1. */
export function scalePosition({ lo, hi }: ChartScale, value: number) {
  if (hi <= lo) return 0;
  // The difference between two huge numbers could be infinite, so they are halved first.
  const position = (value / 2 - lo / 2) / (hi / 2 - lo / 2);
  return Math.min(1, Math.max(0, position));
}
