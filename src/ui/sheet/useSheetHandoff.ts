import { useEffect, useEffectEvent, useRef } from 'react';
import { needsThePress } from '@/services/device/input/press';
import { afterMountCommit } from './afterMountCommit';

/**
 * Closes a sheet and then runs an action: the first one chosen, once, after the sheet has gone. One that `needsPress`
 * runs at once in a browser, which opens pickers and tabs, and touches the clipboard, at no other time.
 * The owner must outlive the sheet (switch `visible`, don't unmount): what is pending goes with it.
 */
export function useSheetHandoff(visible: boolean, requestClose: () => void) {
  const pending = useRef<(() => void) | null>(null);

  const handOff = (action: () => void, { needsPress = false } = {}) => {
    if (pending.current) return;
    const runsNow = needsPress && needsThePress;
    pending.current = runsNow ? () => {} : action;
    requestClose();
    if (runsNow) action();
  };

  const onDismiss = () => {
    const action = pending.current;
    pending.current = null;
    action?.();
  };

  // Not every platform reports that a window has gone. The wait lets the phone take it off the
  // screen: iOS would close a picker or a second sheet together with the window it was opened on.
  const settle = useEffectEvent(() => {
    const action = pending.current;
    if (visible) onDismiss();
    // Never called off: the sheet has gone, so the action is due even if its owner goes right behind it.
    else if (action) afterMountCommit(() => pending.current === action && onDismiss());
  });
  useEffect(() => settle(), [visible]);

  return { handOff, onDismiss };
}
