import type { GestureResponderEvent } from 'react-native';

type Touch = { pageX: number; pageY: number; screenX?: number; screenY?: number };

const touchOf = ({ nativeEvent }: GestureResponderEvent): Touch => nativeEvent;

/**
 * In an iPhone's sheet, `pageY` and `measure` count from the sheet's top; `screenY` counts from the screen's. Android
 * has no such sheets, and tells no place on the screen.
 */
export function placeOnScreen(event: GestureResponderEvent) {
  const { pageX, pageY, screenX = pageX, screenY = pageY } = touchOf(event);
  return { x: screenX, y: screenY };
}

/** Where the window begins in which this was pressed: what `measure` tells there has to be moved by so much. */
export function windowOrigin(event?: GestureResponderEvent) {
  if (!event) return { x: 0, y: 0 };
  const { pageX, pageY } = touchOf(event);
  const { x, y } = placeOnScreen(event);
  // A press by VoiceOver has no place at all.
  return { x: x - pageX || 0, y: y - pageY || 0 };
}
