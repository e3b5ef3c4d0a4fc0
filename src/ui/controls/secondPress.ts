import { useEffect, useId, useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { placeOnScreen } from '@/services/device/input/placeOnScreen';

// Many people double-click everything, and fingers tremble. So a press soon after another, at about the same place, is
// meant for what was there at the first one. It isn't meant for a button that has appeared or moved there since, or that
// does something else now.

/** The longest time between the two presses of a double press. */
const WITHIN_MS = 800;
/**
 * The same limit for a list whose items disappear when they are pressed. The next item moves under the finger, and the
 * user soon wants to press that one.
 */
const WITHIN_MS_OF_ITS_LIKE = 350;
/**
 * A control that appeared less than this long ago can't have been seen yet. On a slow connection, it may appear long
 * after the press that has opened it.
 */
const UNSEEN_MS = 500;
/** In points, how far a trembling hand may be from its first press. */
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

/** The last press that had an effect. */
let first: Press | undefined;

/**
 * Call this after a long press, after opening a menu, and when a letter is typed. The next press is then never a second
 * one.
 */
export function beginAnew() {
  first = undefined;
}

/** Remembers the last press. The returned function restores it if something has reset it meanwhile. */
export function holdPress() {
  const held = first;
  return () => {
    first ??= held;
  };
}

/**
 * Returns a function that tells whether a press is such a second one, which must be ignored. A control's name and state
 * show what it does at the moment.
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
  // A control that has appeared since the first press isn't the next one in a list. It may belong to a form that was
  // just emptied, such as "Create link".
  const isNext = doesTheSame && press.name !== undefined && cameUpAt < earlier.heardAt;
  const limit = isNext ? WITHIN_MS_OF_ITS_LIKE : WITHIN_MS;
  const isUnseen = press.heardAt - cameUpAt < UNSEEN_MS;
  const isSoon = isUnseen || press.at - earlier.at < limit;
  return isSoon && Math.hypot(press.x - earlier.x, press.y - earlier.y) < REACH;
}

/**
 * Returns undefined for presses by keys, screen readers and scripts. They have no position: they are at 0, 0, or some
 * browsers give them a `detail` of 0.
 */
function placed(event: GestureResponderEvent) {
  // In browsers this is a click and not a touch. It has a `detail`, and its time is in the event itself.
  const { pageX, pageY, timestamp, detail }: Partial<Touch> = event.nativeEvent ?? {};
  if (!(pageX || pageY) || detail === 0) return;
  // The time of the press itself. A busy app receives it later.
  return { ...placeOnScreen(event), at: timestamp ?? event.timeStamp };
}

type Touch = GestureResponderEvent['nativeEvent'] & { detail: number };
