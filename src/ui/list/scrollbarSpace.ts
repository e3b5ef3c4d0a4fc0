import type { ViewStyle } from 'react-native';

/** Phones draw their scrollbars over the rows, and need no space for them. */
export const scrollbarGutter: ViewStyle | undefined = undefined;
export const scrollbarOffset: ViewStyle | undefined = undefined;
