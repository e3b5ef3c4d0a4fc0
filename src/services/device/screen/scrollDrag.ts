import type { ScrollViewProps } from 'react-native';

/** Props for a scroll view: dragging it closes the keyboard. `onDrag` is only called when the user scrolls. */
export const scrollDragProps = (
  onDrag?: () => void,
): Pick<ScrollViewProps, 'keyboardDismissMode' | 'onScrollBeginDrag'> => ({
  keyboardDismissMode: 'on-drag',
  onScrollBeginDrag: onDrag,
});
