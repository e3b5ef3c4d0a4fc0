/*
 * Tells a tap from a drag by comparing where a touch begins and ends, with two responder handlers
 * that share a ref.
 */
import { useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';

const MAX_TAP_MOVEMENT = 20;

/** Handles a tap anywhere on a view, but not a drag. */
export function useTap(onTap: () => void) {
  const pressed = useRef({ pageX: 0, pageY: 0 });
  return {
    onResponderGrant({ nativeEvent }: GestureResponderEvent) {
      pressed.current = nativeEvent;
    },
    onResponderRelease({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
      const { current: start } = pressed;
      // A touch that ends 12 across and 16 down from its start has moved exactly 20, which already
      // counts as a drag.
      if (Math.hypot(pageX - start.pageX, pageY - start.pageY) < MAX_TAP_MOVEMENT) onTap();
    },
  };
}
