import { useIsFocused, usePathname } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { holdBackButton } from '@/services/device/navigation/historyGuard';
import { useAuth } from '@/services/session/AuthProvider';
import { useUnsentWork } from '@/services/unsentWork';
import { type Attempt, useHeldScreen } from './useHeldScreen';

/**
 * While `isUnsaved`, every way out of the screen ends at `onAttempt`, which may let it go on by calling `leave`. Other
 * screens may lie above it then: who doesn't leave is brought back to this one by `stay`. Only a session that ends takes
 * the screen away unasked. What the device keeps beyond a restart `isKept`.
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

  const hear = useEffectEvent(attempt);
  useEffect(() => {
    if (!isHeld || !isOnTop) return;
    releaseHistory.current = holdBackButton((leave) => hear(leave), pathname);
    return releaseHistory.current;
  }, [isHeld, isOnTop, pathname]);
}
