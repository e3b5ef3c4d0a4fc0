import type { ScrollView, ViewProps } from 'react-native';

/** Returns the props that notify a view of every press inside it. */
export const pressProps = (onPress: () => void): ViewProps => ({ onTouchEnd: onPress });

/** Only for browsers: on a touch screen, moving a finger doesn't select text. */
export const isMouseDown = (_list: ScrollView | null) => false;

/** Only for browsers: phones select within one text. */
export const screensToKeep = (_list: ScrollView | null): number | undefined => undefined;
