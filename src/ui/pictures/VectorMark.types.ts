/** A shape of one colour, centred and as large as possible. */
export type VectorMarkProps = {
  path: string;
  /** The size of the area in which `path` is drawn. */
  box: { width: number; height: number };
  width: number;
  height: number;
  color: string;
  /** The text for screen readers. Without it, they skip the picture. */
  label?: string;
};
