import type { ScrollView, ViewProps } from 'react-native';

/** Before the click, which a control keeps to itself. */
export const pressProps = (onPress: () => void): ViewProps & { onKeyDown: () => void } => ({
  onPointerUp: onPress,
  onKeyDown: onPress,
});

/** The browser itself notices each way in which a press ends, also outside of its window. */
export const isMouseDown = (list: ScrollView | null): boolean => list?.getScrollableNode().matches(':active');
