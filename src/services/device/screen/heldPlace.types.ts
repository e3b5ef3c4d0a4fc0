import type { RefObject } from 'react';
import type { View } from 'react-native';

export type Holding = {
  /** While `holdsOn` returns true, this view stays in its place, and not the content at the top of the list. */
  place: RefObject<View | null>;
  holdsOn: () => boolean;
  /** Called when the list was scrolled to keep something in its place, and not by the user. */
  moved: (by: number) => void;
};
