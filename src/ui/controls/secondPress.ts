import { useEffect, useId, useRef } from 'react';
import type { GestureResponderEvent } from 'react-native';
import { placeOnScreen } from '@/services/device/input/placeOnScreen';

// Many people double-click everything. If the first press brings another button under the finger, the second mustn't
// press that. So a button ignores a quick second press at the same place, if it has appeared, moved or changed since
// the first.

/** Used instead of the labels "Remove a" and "Remove b", because these buttons do the same in a list. */
export const REMOVES_ITEM = 'removes item';

const DOUBLE_PRESS_MS = 800;
/**
 * In a list whose items disappear when pressed, the user may soon want to press the next one. A button such as "Mute",
 * pressed by mistake, is soon pressed again.
 */
const QUICK_DOUBLE_PRESS_MS = 350;
/** A control that appeared less than this long ago can't have been seen yet. */
const UNSEEN_MS = 500;
/** How far apart two presses of a trembling hand may be, in points. */
const MAX_DISTANCE = 24;

type Press = {
  id: string;
  name?: string;
  expanded?: boolean;
  switchesBack?: boolean;
  x: number;
  y: number;
  /** When the user pressed, by the clock of the events, which can't be compared with `Date.now()`. */
  pressedAt: number;
  /** When the app received the press, by `Date.now()`. */
  receivedAt: number;
};

let lastPress: Press | undefined;

/** Lets the next press count, for example after a long press, a right click or a typed letter. */
export function forgetLastPress() {
  lastPress = undefined;
}

/** Returns a function that restores the last press, for automatic corrections, which make the app forget it. */
export function rememberLastPress() {
  const remembered = lastPress;
  return () => {
    lastPress ??= remembered;
  };
}

/** Returns a function that says whether to ignore a press. `name` and `expanded` show what the control does now. */
export function useSecondPress(name?: string, expanded?: boolean, switchesBack?: boolean) {
  const id = useId();
  const appearedAt = useRef(0);
  useEffect(() => {
    appearedAt.current = Date.now();
  }, []);
  return (event?: GestureResponderEvent) => {
    const position = event && positionOf(event);
    const press = position && { id, name, expanded, switchesBack, ...position, receivedAt: Date.now() };
    const isSecond =
      press !== undefined && lastPress !== undefined && isSecondOf(lastPress, press, appearedAt.current);
    if (!isSecond) lastPress = press;
    return isSecond;
  };
}

function isSecondOf(earlier: Press, press: Press, appearedAt: number) {
  const doesTheSame = press.name === earlier.name && press.expanded === earlier.expanded;
  // In a list whose rows are known by their position, the same button then belongs to the next item.
  if (doesTheSame && press.id === earlier.id && press.name !== REMOVES_ITEM) return false;
  // After "Delete" in a list, the next item's "Delete" moves up, which was there before the first press. A button that
  // appeared later may be in a form that was just emptied.
  const isNextListItem = doesTheSame && press.name !== undefined && appearedAt < earlier.receivedAt;
  const isSwitchedBack = press.id === earlier.id && press.switchesBack && earlier.switchesBack;
  const limit = isNextListItem || isSwitchedBack ? QUICK_DOUBLE_PRESS_MS : DOUBLE_PRESS_MS;
  const isUnseen = press.receivedAt - appearedAt < UNSEEN_MS;
  const isTooSoon = isUnseen || press.pressedAt - earlier.pressedAt < limit;
  return isTooSoon && Math.hypot(press.x - earlier.x, press.y - earlier.y) < MAX_DISTANCE;
}

/** Returns undefined for keys, screen readers and scripts: their position is 0, 0, or their `detail` is 0. */
function positionOf(event: GestureResponderEvent) {
  // In browsers, this is a click: it has a `detail`, and its time is in the event itself.
  const { pageX, pageY, timestamp, detail }: Partial<Touch> = event.nativeEvent ?? {};
  if (!(pageX || pageY) || detail === 0) return;
  // The time of the press itself: a busy app receives the event later.
  return { ...placeOnScreen(event), pressedAt: timestamp ?? event.timeStamp };
}

type Touch = GestureResponderEvent['nativeEvent'] & { detail: number };
