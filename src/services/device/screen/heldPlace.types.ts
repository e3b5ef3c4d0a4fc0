import type { RefObject } from 'react';
import type { View } from 'react-native';

export type Holding = {
  /** While `holdsOn` returns true, this view stays where it is, and not the content at the top. */
  place: RefObject<View | null>;
  holdsOn: () => boolean;
  /** Called when the view was scrolled to keep something in its place, and not by the user. */
  moved: (by: number) => void;
};
