import type { ScrollViewProps } from 'react-native';

/** For a scroll view: dragging it puts the keyboard away. `onDrag` hears that the user, not the app, moves it. */
export const scrollDragProps = (
  onDrag?: () => void,
): Pick<ScrollViewProps, 'keyboardDismissMode' | 'onScrollBeginDrag'> => ({
  keyboardDismissMode: 'on-drag',
  onScrollBeginDrag: onDrag,
});
