import { useIsFocused, useNavigation, usePathname } from 'expo-router';
import { usePreventRemove } from 'expo-router/react-navigation';
import { useEffect, useEffectEvent, useRef } from 'react';
import { guardHistory } from '@/services/device/navigation/historyGuard';

/** While `isHeld`, every way out of the screen ends at `onAttempt`, which may let it go on by calling `leave`. */
export function useLeaveGuard(isHeld: boolean, onAttempt: (leave: () => void) => void) {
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
    releaseHistory.current = guardHistory(pathname, (leave) => hear(leave));
    return releaseHistory.current;
  }, [isHeld, isOnTop, pathname]);
}
