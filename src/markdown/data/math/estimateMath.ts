/**
 * Estimates the size of a formula in ems, to reserve its space until it is drawn, and to find out whether it fits on a
 * line.
 */
export function estimateMath(expression: string, isBlock: boolean) {
  const rows = expression.split('\\\\');
  const isTall = isBlock && /\\(?:d?frac|sum|int|prod|lim)/.test(expression);
  const letters = rows.map((row) =>
    row.replace(/\\[a-z]+|[{}^_&\\\s]/gi, (part) => (part.length > 1 ? 'x' : '')),
  );
  // Operators have a space on both sides.
  const widths = letters.map((row) => 0.55 * row.length + 0.6 * row.replace(/[^-+=<>]/g, '').length);
  const width = Math.max(...widths);
  const height = rows.length * (isTall ? 2.4 : 1.2);
  return isBlock
    ? { svg: null, width, height: height / 2, depth: height / 2 }
    : { svg: null, width, height: 0.8, depth: 0.2 };
}
