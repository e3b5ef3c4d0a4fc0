import type { ViewStyle } from 'react-native';

/**
 * Returns the size of the box around an inline formula, with its `height` above and `depth` below the baseline. On
 * phones, a box always stands on the baseline, so the lower part of the formula overflows it.
 */
export const inlineBox = (height: number, _depth: number): ViewStyle => ({ height });
