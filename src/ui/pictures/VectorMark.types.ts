/** A shape of one colour, drawn as large as it fits, in the middle. */
export type VectorMarkProps = {
  path: string;
  /** The space in which `path` is drawn. */
  box: { width: number; height: number };
  width: number;
  height: number;
  color: string;
  /** What screen readers say; without it they pass over the mark. */
  label?: string;
};
