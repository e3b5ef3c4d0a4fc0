import { useIsFocused, useNavigation, usePathname } from 'expo-router';
import { usePreventRemove } from 'expo-router/react-navigation';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useOtaBusyPublisher } from '@/services/busyStore';
import { guardHistory } from '@/services/device/navigation/historyGuard';
import { useAuth } from '@/services/session/AuthProvider';

/**
 * While `isUnsaved`, every way out of the screen ends at `onAttempt`, which may let it go on by calling
 * `leave`, and no update restarts the app. Only a session that ends takes the screen away unasked.
 */
export function useLeaveGuard(isUnsaved: boolean, onAttempt: (leave: () => void) => void) {
  const isHeld = useAuth().isAuthenticated && isUnsaved;
  useOtaBusyPublisher('unsaved', { composing: isHeld });
  const navigation = useNavigation();
  const pathname = usePathname();
  const isOnTop = useIsFocused();
  const releaseHistory = useRef(() => {});

  usePreventRemove(isHeld, ({ data }) =>
    onAttempt(() => {
      releaseHistory.current();
      navigation.dispatch(data.action);
    }),
  );

  const hear = useEffectEvent(onAttempt);
  useEffect(() => {
    if (!isHeld || !isOnTop) return;
    releaseHistory.current = guardHistory((leave) => hear(leave), pathname);
    return releaseHistory.current;
  }, [isHeld, isOnTop, pathname]);
}
