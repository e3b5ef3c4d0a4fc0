import type { ViewStyle } from 'react-native';

/** Phones draw their scrollbars over the rows. */
export const steadyWidth: ViewStyle | undefined = undefined;
export const steadyColumn: ViewStyle | undefined = undefined;
