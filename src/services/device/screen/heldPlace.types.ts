import type { RefObject } from 'react';
import type { View } from 'react-native';

export type Holding = {
  /** While `holdsOn`, this stays where it is, and not what stands at the top. */
  place: RefObject<View | null>;
  holdsOn: () => boolean;
  /** The view was scrolled to hold a place, and not by the user. */
  moved: (by: number) => void;
};
