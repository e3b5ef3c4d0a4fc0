import { usePathname } from 'expo-router';
import { use, useEffect, useEffectEvent } from 'react';
import { interceptBackButton } from '@/services/device/navigation/historyGuard';
import { useAuth } from '@/services/session/AuthProvider';
import { useUnsentWork } from '@/services/unsentWork';
import { askToDiscard } from '../dialog/askToDiscard';
import { useHeldScreen } from '../hooks/useHeldScreen';
import { ScreenOnTop } from '../overlay/layers';

type Ways = {
  /** Closes the sheet like its ✕. */
  dismiss: () => void;
  /** Closes the sheet immediately, and discards its content. */
  discard: () => void;
  /** Replaces the text that contains the name. */
  message?: string;
};

/**
 * While a sheet has unsaved content, a browser's back button only closes the sheet, and the screen below can't be left
 * without a question. The user is also asked before a restart, unless the device keeps the content.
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
  const onBack = useEffectEvent(dismiss);
  useEffect(
    () => (isHeld && isOnTop ? interceptBackButton(() => onBack(), pathname) : undefined),
    [isHeld, isOnTop, pathname],
  );
}
