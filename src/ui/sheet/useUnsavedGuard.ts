import { usePathname } from 'expo-router';
import { use, useEffect, useEffectEvent } from 'react';
import { holdBackButton } from '@/services/device/navigation/historyGuard';
import { useAuth } from '@/services/session/AuthProvider';
import { useUnsentWork } from '@/services/unsentWork';
import { askToDiscard } from '../dialog/askToDiscard';
import { useHeldScreen } from '../hooks/useHeldScreen';
import { ScreenOnTop } from '../overlay/layers';

type Ways = {
  /** Closes it as its ✕ does. */
  dismiss: () => void;
  /** Closes it at once, and lets go of what it holds. */
  discard: () => void;
  /** What is said of it in place of its name. */
  message?: string;
};

/**
 * While a sheet holds something unsaved, a browser's back button only closes the sheet, and no step takes away the
 * screen below it unasked. A restart asks about it too, unless the device keeps it.
 */
export function useUnsavedGuard(
  unsaved: boolean | 'kept',
  name: string | undefined,
  { dismiss, discard, message }: Ways,
) {
  const isHeld = unsaved !== false;
  const isSignedIn = useAuth().isAuthenticated;
  useUnsentWork('form', unsaved === true);
  useHeldScreen(isHeld && isSignedIn, ({ leave, stay }) =>
    askToDiscard(
      () => {
        discard();
        leave();
      },
      { name, message, stay },
    ),
  );

  const isOnTop = use(ScreenOnTop);
  const pathname = usePathname();
  const hear = useEffectEvent(dismiss);
  useEffect(
    () => (isHeld && isOnTop ? holdBackButton(() => hear(), pathname) : undefined),
    [isHeld, isOnTop, pathname],
  );
}
