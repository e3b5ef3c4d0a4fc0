import type { ViewStyle } from 'react-native';

/** Only needed in browsers: phones draw their scrollbars over the rows. */
export const steadyWidth: ViewStyle | undefined = undefined;
export const steadyColumn: ViewStyle | undefined = undefined;
