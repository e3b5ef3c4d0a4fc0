import type { ViewStyle } from 'react-native';

/** Phones are told by `minIndexForVisible` which views not to hold in place. */
export const noAnchor: ViewStyle = {};
