const FULL_TURN = 2 * Math.PI;
// An arc that ends where it starts isn't drawn.
const MAX_SLICE = FULL_TURN - 0.0001;

/** Returns the start and end of each value's slice, in radians, clockwise from the top. */
export function pieAngles(values: number[]): { start: number; end: number }[] {
  const total = values.reduce((sum, value) => sum + value, 0);
  let end = 0;
  return values.map((value) => {
    const start = end;
    if (total > 0) end += Math.min((value / total) * FULL_TURN, MAX_SLICE);
    return { start, end };
  });
}
