import type { RefObject } from 'react';
import type { View } from 'react-native';

export type ScrollAnchor = {
  /**
   * A view that stays in its place while `isAnchored` returns true. Otherwise, the content at the top of the list does.
   */
  anchorView: RefObject<View | null>;
  isAnchored: () => boolean;
  /** Called when the list was scrolled to keep something in its place, and not by the user. */
  scrollCorrected: (by: number) => void;
};
