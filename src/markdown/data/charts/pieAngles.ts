const FULL_TURN = 2 * Math.PI;
// An arc that ends where it began would be none.
const LARGEST_SLICE = FULL_TURN - 0.0001;

/** Where each value's slice starts and ends: clockwise from the top, in radians. */
export function pieAngles(values: number[]): { start: number; end: number }[] {
  const total = values.reduce((sum, value) => sum + value, 0);
  let end = 0;
  return values.map((value) => {
    const start = end;
    if (total > 0) end += Math.min((value / total) * FULL_TURN, LARGEST_SLICE);
    return { start, end };
  });
}
