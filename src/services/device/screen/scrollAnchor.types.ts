import type { RefObject } from 'react';
import type { View } from 'react-native';

export type ScrollAnchor = {
  /** A view that stays in its place while `isAnchored` returns true. Otherwise, the top of the list does. */
  anchorView: RefObject<View | null>;
  isAnchored: () => boolean;
  /** Called when the list itself has scrolled to keep something in its place. */
  scrollCorrected: (by: number) => void;
};
