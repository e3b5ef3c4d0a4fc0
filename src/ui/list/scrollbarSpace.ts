import type { ViewStyle } from 'react-native';

/** Phones draw their scrollbars over the rows. */
export const scrollbarGutter: ViewStyle | undefined = undefined;
export const scrollbarOffset: ViewStyle | undefined = undefined;
