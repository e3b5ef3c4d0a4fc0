import type { ScrollView, ViewProps } from 'react-native';

/** These events come before the click, which controls don't let bubble. */
export const pressProps = (onPress: () => void): ViewProps & { onKeyDown: () => void } => ({
  onPointerUp: onPress,
  onKeyDown: onPress,
});

/** `:active` also ends when the mouse is released outside the window. */
export const isMouseDown = (list: ScrollView | null): boolean => list?.getScrollableNode().matches(':active');
