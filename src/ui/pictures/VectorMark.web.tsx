import type { VectorMarkProps } from './VectorMark.types';

/** Uses the browser's own SVG, because the first screen must not wait for the vector library. */
export function VectorMark({ path, box, width, height, color, label }: VectorMarkProps) {
  return (
    <svg
      width={width}
      height={height}
      viewBox={`0 0 ${box.width} ${box.height}`}
      role="img"
      aria-label={label}
      aria-hidden={!label}
    >
      <path d={path} fill={color} />
    </svg>
  );
}
