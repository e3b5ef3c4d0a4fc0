import type { ScrollView, ViewProps } from 'react-native';

/** These events come before the click, which controls don't let bubble. */
export const pressProps = (onPress: () => void): ViewProps & { onKeyDown: () => void } => ({
  onPointerUp: onPress,
  onKeyDown: onPress,
});

/** `:active` also ends when the mouse is released outside the window. */
export const isMouseDown = (list: ScrollView | null): boolean => list?.getScrollableNode().matches(':active');

/**
 * While text in the list is selected, returns how many screens of rows have to stay rendered, because the browser
 * forgets a selection whose beginning is removed. A mere click keeps fewer: Shift+click selects from there, but most
 * users just scroll on, and many rows make the list slow.
 */
export function screensToKeep(list: ScrollView | null): number | undefined {
  const selection = getSelection();
  if (!list?.getScrollableNode().contains(selection?.anchorNode)) return undefined;
  return selection?.isCollapsed ? 10 : 1000;
}
