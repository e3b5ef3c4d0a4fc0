import type { ViewProps } from 'react-native';

/** Before the click, which a control keeps to itself. */
export const pressProps = (onPress: () => void): ViewProps & { onKeyDown: () => void } => ({
  onPointerUp: onPress,
  onKeyDown: onPress,
});
