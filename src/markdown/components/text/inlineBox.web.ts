import type { ViewStyle } from 'react-native';

/** In a browser, the box can reach below the baseline. The next line then moves down. */
export const inlineBox = (height: number, depth: number) =>
  ({ height: height + depth, verticalAlign: -depth }) as ViewStyle;
