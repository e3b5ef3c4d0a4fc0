import { useEffect, useId, useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';

/** The longest time between the two presses of a double one. */
const WITHIN_MS = 800;
/** Nobody has seen yet what has just come up: on a slow line that may be long after the press that asked for it. */
const UNSEEN_MS = 500;
/** How many points a trembling hand may be off its own first press. */
const REACH = 24;

type Press = { control: string; x: number; y: number; at: number };

/** The last press that was answered. */
let first: Press | undefined;

/**
 * Many people double-click everything, and fingers tremble. So a press soon after another, at about the same place,
 * means what was there for the first: not a button that has come up since, slid there, or means something else now.
 * Returns whether this press is such a second one. `meaning` is what the control does at present.
 */
export function useSecondPress(meaning = '') {
  const id = useId();
  const cameUpAt = useRef(0);
  useEffect(() => {
    cameUpAt.current = Date.now();
  }, []);
  return (event?: GestureResponderEvent) => {
    const press = placed(`${id} ${meaning}`, event);
    const isUnseen = Date.now() - cameUpAt.current < UNSEEN_MS;
    const isSecond = press !== undefined && first !== undefined && belongsTo(first, press, isUnseen);
    if (!isSecond) first = press;
    return isSecond;
  };
}

const belongsTo = (earlier: Press, { control, x, y, at }: Press, isUnseen: boolean) =>
  control !== earlier.control &&
  (isUnseen || at - earlier.at < WITHIN_MS) &&
  Math.hypot(x - earlier.x, y - earlier.y) < REACH;

/** Keys, screen readers and scripts press without a place: at 0, 0 or, as some browsers have it, with a `detail` of 0. */
function placed(control: string, event?: GestureResponderEvent): Press | undefined {
  // A browser's click is no touch: it has a `detail`, and its time elsewhere.
  const { pageX: x, pageY: y, timestamp, detail }: Partial<Touch> = event?.nativeEvent ?? {};
  if (!event || !(x || y) || detail === 0) return;
  // The time of the press itself: a busy app hears of it later.
  return { control, x: x ?? 0, y: y ?? 0, at: timestamp ?? event.timeStamp };
}

type Touch = GestureResponderEvent['nativeEvent'] & { detail: number };
