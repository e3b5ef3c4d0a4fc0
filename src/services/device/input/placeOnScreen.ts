import type { GestureResponderEvent } from 'react-native';

type TouchPlace = { pageX: number; pageY: number; screenX?: number; screenY?: number };

const touchOf = ({ nativeEvent }: GestureResponderEvent): TouchPlace => nativeEvent;

/**
 * Returns where on the screen a touch was. In an iPhone's sheet, `pageY` and `measure` count from the top of the sheet,
 * not of the screen. Android has no `screenY`.
 */
export function placeOnScreen(event: GestureResponderEvent) {
  const { pageX, pageY, screenX = pageX, screenY = pageY } = touchOf(event);
  return { x: screenX, y: screenY };
}

/** Returns where on the screen the pressed window or sheet begins. Add this to positions from `measure`. */
export function windowOrigin(event?: GestureResponderEvent) {
  if (!event) return { x: 0, y: 0 };
  const { pageX, pageY } = touchOf(event);
  const { x, y } = placeOnScreen(event);
  // A press by VoiceOver has no coordinates, which gives NaN.
  return { x: x - pageX || 0, y: y - pageY || 0 };
}
