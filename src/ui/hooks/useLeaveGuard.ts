import { useIsFocused, useNavigation, usePathname } from 'expo-router';
import { usePreventRemove } from 'expo-router/react-navigation';
import { useEffect, useEffectEvent, useRef } from 'react';
import { holdBackButton } from '@/services/device/navigation/historyGuard';
import { useAuth } from '@/services/session/AuthProvider';
import { useUnsentWork } from '@/services/unsentWork';

/**
 * While `isUnsaved`, every way out of the screen ends at `onAttempt`, which may let it go on by calling
 * `leave`. Only a session that ends takes the screen away unasked.
 */
export function useLeaveGuard(isUnsaved: boolean, onAttempt: (leave: () => void) => void) {
  const isHeld = useAuth().isAuthenticated && isUnsaved;
  const letGo = useUnsentWork('form', isHeld);
  const navigation = useNavigation();
  const pathname = usePathname();
  const isOnTop = useIsFocused();
  const releaseHistory = useRef(() => {});

  usePreventRemove(isHeld, ({ data }) =>
    onAttempt(() => {
      letGo();
      releaseHistory.current();
      navigation.dispatch(data.action);
    }),
  );

  const hear = useEffectEvent((leave: () => void) =>
    onAttempt(() => {
      letGo();
      leave();
    }),
  );
  useEffect(() => {
    if (!isHeld || !isOnTop) return;
    releaseHistory.current = holdBackButton((leave) => hear(leave), pathname);
    return releaseHistory.current;
  }, [isHeld, isOnTop, pathname]);
}
