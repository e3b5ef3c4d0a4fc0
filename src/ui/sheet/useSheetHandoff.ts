import { useEffect, useEffectEvent, useRef } from 'react';
import { mustActDuringPress } from '@/services/device/input/press';
import { afterMountCommit } from './afterMountCommit';

/**
 * Closes a sheet, and then runs the first action that the user has chosen in it. In browsers, an action with
 * `needsUserGesture` runs immediately: they allow pickers, tabs and the clipboard only directly on a press.
 *
 * Keep the component mounted until the sheet has closed, or the action is lost.
 */
export function useSheetHandoff(visible: boolean, requestClose: () => void) {
  const pending = useRef<(() => void) | null>(null);

  const handOff = (action: () => void, { needsUserGesture = false } = {}) => {
    if (pending.current) return;
    const runsNow = needsUserGesture && mustActDuringPress;
    // This blocks a second action until the sheet has closed, even if the first has already run.
    pending.current = runsNow ? () => {} : action;
    requestClose();
    if (runsNow) action();
  };

  const onDismiss = () => {
    const action = pending.current;
    pending.current = null;
    action?.();
  };

  // Android and `KeyboardSheet` don't call `onDismiss`, so the action also runs without that, but only after the modal
  // has disappeared: iOS would close a picker or second sheet with it.
  const runPending = useEffectEvent(() => {
    const action = pending.current;
    // The sheet has opened again before the earlier action could run.
    if (visible) onDismiss();
    // The action runs even if the owner is unmounted right after the sheet has closed.
    else if (action) afterMountCommit(() => pending.current === action && onDismiss());
  });
  useEffect(() => runPending(), [visible]);

  return { handOff, onDismiss };
}
