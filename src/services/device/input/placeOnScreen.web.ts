import type { GestureResponderEvent } from 'react-native';

/** The page is all there is: what a browser calls the screen is that of the computer. */
export const placeOnScreen = ({ nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent) => ({ x, y });

export const windowOrigin = (_event?: GestureResponderEvent) => ({ x: 0, y: 0 });
