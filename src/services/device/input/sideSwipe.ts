import type { ViewStyle } from 'react-native';

/** For what scrolls sideways. Phones need nothing for it. */
export const endsSwipe: ViewStyle = {};
