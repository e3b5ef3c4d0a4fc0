import type { RefObject } from 'react';
import type { View } from 'react-native';

export type Holding = {
  /**
   * A view that stays in its place while `holdsOn` returns true. Otherwise, the content at the top of the list does.
   */
  place: RefObject<View | null>;
  holdsOn: () => boolean;
  /** Called when the list was scrolled to keep something in its place, and not by the user. */
  moved: (by: number) => void;
};
