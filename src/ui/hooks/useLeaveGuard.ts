import { useIsFocused, usePathname } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { interceptBackButton } from '@/services/device/navigation/historyGuard';
import { useAuth } from '@/services/session/AuthProvider';
import { useUnsentWork } from '@/services/unsentWork';
import { type Attempt, useBlockedNavigation } from './useBlockedNavigation';

/**
 * While `isUnsaved`, an attempt to leave the screen calls `onAttempt`, which may allow it by `leave`. If other screens
 * are on top, `stay` brings the user back to this one. Only the end of the session removes the screen without asking.
 * Set `isKept` if the device keeps the content through a restart.
 */
export function useLeaveGuard(
  isUnsaved: boolean,
  onAttempt: (attempt: Attempt) => void,
  { isKept = false } = {},
) {
  const isBlocked = useAuth().isAuthenticated && isUnsaved;
  const clearUnsentWork = useUnsentWork('form', isBlocked && !isKept);
  const pathname = usePathname();
  const isOnTop = useIsFocused();
  const releaseBackButton = useRef(() => {});

  const attempt = (leave: () => void, stay = () => {}) =>
    onAttempt({
      leave() {
        clearUnsentWork();
        releaseBackButton.current();
        leave();
      },
      stay,
    });
  useBlockedNavigation(isBlocked, ({ leave, stay }) => attempt(leave, stay));

  const onBack = useEffectEvent(attempt);
  useEffect(() => {
    if (!isBlocked || !isOnTop) return;
    // A browser's back button doesn't ask the navigator.
    releaseBackButton.current = interceptBackButton((leave) => onBack(leave), pathname);
    return releaseBackButton.current;
  }, [isBlocked, isOnTop, pathname]);
}
