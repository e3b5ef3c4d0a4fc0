import { useEffect, useEffectEvent, useRef } from 'react';
import { mustActDuringPress } from '@/services/device/input/press';
import { afterMountCommit } from './afterMountCommit';

/**
 * Closes a sheet, and then runs the first action that the user has chosen in it. In browsers, an action with
 * `needsUserGesture` runs immediately, because they allow pickers, tabs and the clipboard only directly on a press.
 *
 * The action is lost if the component is unmounted before the sheet has closed, so set `visible` to false instead.
 */
export function useSheetHandoff(visible: boolean, requestClose: () => void) {
  const pending = useRef<(() => void) | null>(null);

  const handOff = (action: () => void, { needsUserGesture = false } = {}) => {
    if (pending.current) return;
    const runsNow = needsUserGesture && mustActDuringPress;
    // Until the sheet has closed, this also blocks a second action.
    pending.current = runsNow ? () => {} : action;
    requestClose();
    if (runsNow) action();
  };

  const onDismiss = () => {
    const action = pending.current;
    pending.current = null;
    action?.();
  };

  // Not every platform calls `onDismiss`, so the action also runs without that, but only after the modal has
  // disappeared: iOS would close a picker or a second sheet together with it.
  const runPending = useEffectEvent(() => {
    const action = pending.current;
    // The sheet has opened again before the action could run.
    if (visible) onDismiss();
    // Not cancelled on unmount: the sheet has closed, and its owner may be unmounted right after that.
    else if (action) afterMountCommit(() => pending.current === action && onDismiss());
  });
  useEffect(() => runPending(), [visible]);

  return { handOff, onDismiss };
}
