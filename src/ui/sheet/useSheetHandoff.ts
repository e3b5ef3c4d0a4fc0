import { useEffect, useEffectEvent, useRef } from 'react';
import { mustActDuringPress } from '@/services/device/input/press';
import { afterMountCommit } from './afterMountCommit';

/**
 * Closes a sheet, and then runs the action that the user has chosen first. In browsers, an action with `needsPress`
 * runs immediately, because they open pickers and tabs and use the clipboard only directly on a press.
 *
 * The owner must stay mounted longer than the sheet, or the action is lost. So switch `visible` instead of unmounting
 * it.
 */
export function useSheetHandoff(visible: boolean, requestClose: () => void) {
  const pending = useRef<(() => void) | null>(null);

  const handOff = (action: () => void, { needsPress = false } = {}) => {
    if (pending.current) return;
    const runsNow = needsPress && mustActDuringPress;
    pending.current = runsNow ? () => {} : action;
    requestClose();
    if (runsNow) action();
  };

  const onDismiss = () => {
    const action = pending.current;
    pending.current = null;
    action?.();
  };

  // Not every platform reports that a modal has closed, so the action also runs without that. It waits until the modal
  // has disappeared from the screen, because iOS would close a picker or a second sheet together with the modal that it
  // was opened from.
  const settle = useEffectEvent(() => {
    const action = pending.current;
    if (visible) onDismiss();
    // This is never cancelled. The sheet has closed, so the action must run even if its owner is unmounted right after.
    else if (action) afterMountCommit(() => pending.current === action && onDismiss());
  });
  useEffect(() => settle(), [visible]);

  return { handOff, onDismiss };
}
