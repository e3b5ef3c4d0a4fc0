import type { RefObject } from 'react';
import type { View } from 'react-native';

export type ScrollAnchor = {
  /**
   * A view that stays in its place while `isAnchored` returns true and its top isn't scrolled out. Otherwise, what is
   * at the top of the visible part does.
   */
  anchorView: RefObject<View | null>;
  isAnchored: () => boolean;
  /** Called when the list itself has scrolled to keep something in its place. */
  scrollCorrected: (by: number) => void;
};
