import type { ViewStyle } from 'react-native';

/** A browser lowers the box, and moves the next line away from it. */
export const inlineBox = (height: number, depth: number) =>
  ({ height: height + depth, verticalAlign: -depth }) as ViewStyle;
