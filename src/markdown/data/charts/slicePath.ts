/** The donut's size and radii, in points. */
export const donut = { size: 148, outer: 74, inner: 48 };

/** Returns the SVG path of a slice of the donut. The angles are measured clockwise from the top. */
export function slicePath({ start, end }: { start: number; end: number }) {
  const point = (radius: number, angle: number) => {
    const x = donut.outer + radius * Math.sin(angle);
    const y = donut.outer - radius * Math.cos(angle);
    return `${x.toFixed(3)} ${y.toFixed(3)}`;
  };
  const isLarge = end - start > Math.PI ? 1 : 0;
  return [
    `M ${point(donut.outer, start)}`,
    `A ${donut.outer} ${donut.outer} 0 ${isLarge} 1 ${point(donut.outer, end)}`,
    `L ${point(donut.inner, end)}`,
    `A ${donut.inner} ${donut.inner} 0 ${isLarge} 0 ${point(donut.inner, start)}`,
    'Z',
  ].join(' ');
}
