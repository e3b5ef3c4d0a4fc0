import type { ViewProps } from 'react-native';

/** For a view that wants to know of each press within it. */
export const pressProps = (onPress: () => void): ViewProps => ({ onTouchEnd: onPress });
