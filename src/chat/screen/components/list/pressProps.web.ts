import type { ScrollView, ViewProps } from 'react-native';

/** Uses events before the click, because controls stop the click from bubbling. */
export const pressProps = (onPress: () => void): ViewProps & { onKeyDown: () => void } => ({
  onPointerUp: onPress,
  onKeyDown: onPress,
});

/** Uses `:active`, because the browser also notices when the mouse is released outside its window. */
export const isMouseDown = (list: ScrollView | null): boolean => list?.getScrollableNode().matches(':active');
