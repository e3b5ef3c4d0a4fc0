import { useIsFocused, usePathname } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { interceptBackButton } from '@/services/device/navigation/historyGuard';
import { useAuth } from '@/services/session/AuthProvider';
import { useUnsentWork } from '@/services/unsentWork';
import { type Attempt, useBlockedNavigation } from './useBlockedNavigation';

/**
 * While `isUnsaved`, a navigation that would close this screen calls `onAttempt` instead. `leave` lets it continue.
 * `stay` closes the screens above this one. A browser also asks before it closes the page, unless `isStoredOnDevice`.
 */
export function useLeaveGuard(
  isUnsaved: boolean,
  onAttempt: (attempt: Attempt) => void,
  { isStoredOnDevice = false } = {},
) {
  const isBlocked = useAuth().isAuthenticated && isUnsaved;
  const clearUnsentWork = useUnsentWork('form', isBlocked && !isStoredOnDevice);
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
    // A browser's back button doesn't ask the navigator, so it is intercepted until the user may leave.
    releaseBackButton.current = interceptBackButton((leave) => onBack(leave), pathname);
    return releaseBackButton.current;
  }, [isBlocked, isOnTop, pathname]);
}
