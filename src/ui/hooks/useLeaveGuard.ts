import { useIsFocused, usePathname } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { interceptBackButton } from '@/services/device/navigation/historyGuard';
import { useAuth } from '@/services/session/AuthProvider';
import { useUnsentWork } from '@/services/unsentWork';
import { type Attempt, useHeldScreen } from './useHeldScreen';

/**
 * While `isUnsaved`, any attempt to leave the screen is stopped and calls `onAttempt`, which may call `leave` to
 * continue it. If other screens are on top of this one, `stay` brings the user back to it. When the session ends, the
 * screen is removed without asking. Set `isKept` if the device keeps the content through a restart.
 */
export function useLeaveGuard(
  isUnsaved: boolean,
  onAttempt: (attempt: Attempt) => void,
  { isKept = false } = {},
) {
  const isHeld = useAuth().isAuthenticated && isUnsaved;
  const letGo = useUnsentWork('form', isHeld && !isKept);
  const pathname = usePathname();
  const isOnTop = useIsFocused();
  const releaseHistory = useRef(() => {});

  const attempt = (leave: () => void, stay = () => {}) =>
    onAttempt({
      leave() {
        letGo();
        releaseHistory.current();
        leave();
      },
      stay,
    });
  useHeldScreen(isHeld, ({ leave, stay }) => attempt(leave, stay));

  const onBack = useEffectEvent(attempt);
  useEffect(() => {
    if (!isHeld || !isOnTop) return;
    releaseHistory.current = interceptBackButton((leave) => onBack(leave), pathname);
    return releaseHistory.current;
  }, [isHeld, isOnTop, pathname]);
}
