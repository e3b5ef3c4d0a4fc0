import type { GestureResponderEvent } from 'react-native';

/** Returns the place on the page. A browser's `screenX` counts from the edge of the computer's screen. */
export const placeOnScreen = ({ nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent) => ({ x, y });

export const windowOrigin = (_event?: GestureResponderEvent) => ({ x: 0, y: 0 });
