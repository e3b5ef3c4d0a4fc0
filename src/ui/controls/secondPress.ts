import { useEffect, useId, useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { placeOnScreen } from '@/services/device/input/placeOnScreen';

/** The longest time between the two presses of a double one. */
const WITHIN_MS = 800;
/** Of a row of things that go when they are pressed, the next slides under the finger, and is soon meant itself. */
const WITHIN_MS_OF_ITS_LIKE = 350;
/** Nobody has seen yet what has just come up: on a slow line that may be long after the press that asked for it. */
const UNSEEN_MS = 500;
/** How many points a trembling hand may be off its own first press. */
const REACH = 24;

type Press = {
  id: string;
  name?: string;
  expanded?: boolean;
  x: number;
  y: number;
  at: number;
  heardAt: number;
};

/** The last press that was answered. */
let first: Press | undefined;

/** Of a long press, one that opens a menu, or a letter: whatever is pressed next is meant by itself. */
export function beginAnew() {
  first = undefined;
}

/** Until the returned function is called, what happens belongs to the last press. */
export function holdPress() {
  const held = first;
  return () => {
    first ??= held;
  };
}

/**
 * Many people double-click everything, and fingers tremble. So a press soon after another, at about the same place,
 * means what was there for the first: not a button that has come up since, slid there, or means something else now.
 * Returns whether this press is such a second one. What the control does at present is told by its name and state.
 */
export function useSecondPress(name?: string, expanded?: boolean) {
  const id = useId();
  const cameUpAt = useRef(0);
  useEffect(() => {
    cameUpAt.current = Date.now();
  }, []);
  return (event?: GestureResponderEvent) => {
    const place = event && placed(event);
    const press = place && { id, name, expanded, ...place, heardAt: Date.now() };
    const isSecond = press !== undefined && first !== undefined && belongsTo(first, press, cameUpAt.current);
    if (!isSecond) first = press;
    return isSecond;
  };
}

function belongsTo(earlier: Press, press: Press, cameUpAt: number) {
  const doesTheSame = press.name === earlier.name && press.expanded === earlier.expanded;
  if (doesTheSame && press.id === earlier.id) return false;
  // One that has come up since may stand in an emptied form, as "Create link" does.
  const isNext = doesTheSame && press.name !== undefined && cameUpAt < earlier.heardAt;
  const limit = isNext ? WITHIN_MS_OF_ITS_LIKE : WITHIN_MS;
  const isUnseen = press.heardAt - cameUpAt < UNSEEN_MS;
  const isSoon = isUnseen || press.at - earlier.at < limit;
  return isSoon && Math.hypot(press.x - earlier.x, press.y - earlier.y) < REACH;
}

/** Keys, screen readers and scripts press without a place: at 0, 0 or, as some browsers have it, with a `detail` of 0. */
function placed(event: GestureResponderEvent) {
  // A browser's click is no touch: it has a `detail`, and its time elsewhere.
  const { pageX, pageY, timestamp, detail }: Partial<Touch> = event.nativeEvent ?? {};
  if (!(pageX || pageY) || detail === 0) return;
  // The time of the press itself: a busy app hears of it later.
  return { ...placeOnScreen(event), at: timestamp ?? event.timeStamp };
}

type Touch = GestureResponderEvent['nativeEvent'] & { detail: number };
