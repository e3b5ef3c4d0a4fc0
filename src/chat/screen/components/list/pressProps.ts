import type { ScrollView, ViewProps } from 'react-native';

/** For a view that wants to know of each press within it. */
export const pressProps = (onPress: () => void): ViewProps => ({ onTouchEnd: onPress });

/** A finger selects no text by moving. */
export const isMouseDown = (_list: ScrollView | null) => false;
