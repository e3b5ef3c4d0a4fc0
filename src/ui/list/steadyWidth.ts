import type { ViewStyle } from 'react-native';

/** A phone draws its scrollbars over the rows. */
export const steadyWidth: ViewStyle | undefined = undefined;
export const steadyColumn: ViewStyle | undefined = undefined;
