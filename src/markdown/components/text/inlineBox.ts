import type { ViewStyle } from 'react-native';

/**
 * The room of a formula among words, with so much of it above and below their line. On a phone a box can only stand on
 * that line, so what lies below hangs out of it.
 */
export const inlineBox = (height: number, _depth: number): ViewStyle => ({ height });
