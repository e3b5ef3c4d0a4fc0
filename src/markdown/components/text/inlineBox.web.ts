import type { ViewStyle } from 'react-native';

/** In a browser, the box can reach below the baseline, and the next line moves down to make room. */
export const inlineBox = (height: number, depth: number) =>
  ({ height: height + depth, verticalAlign: -depth }) as ViewStyle;
