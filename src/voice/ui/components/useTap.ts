import { useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';

/** Nobody's finger slips that far in a tap. Beyond, it scrolls, and a mouse selects. */
const TAP_REACH = 20;

/** For a view that answers a tap anywhere on it, and no drag. */
export function useTap(onTap: () => void) {
  const pressed = useRef({ pageX: 0, pageY: 0 });
  return {
    onResponderGrant({ nativeEvent }: GestureResponderEvent) {
      pressed.current = nativeEvent;
    },
    onResponderRelease({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) {
      const { current: start } = pressed;
      if (Math.hypot(pageX - start.pageX, pageY - start.pageY) < TAP_REACH) onTap();
    },
  };
}
