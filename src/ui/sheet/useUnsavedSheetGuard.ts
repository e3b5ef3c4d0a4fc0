import { usePathname } from 'expo-router';
import { use, useEffect, useEffectEvent } from 'react';
import { interceptBackButton } from '@/services/device/navigation/historyGuard';
import { useAuth } from '@/services/session/AuthProvider';
import { useUnsentWork } from '@/services/unsentWork';
import { askToDiscard } from '../dialog/askToDiscard';
import { useBlockedNavigation } from '../hooks/useBlockedNavigation';
import { IsScreenOnTop } from '../overlay/layers';

type SheetClosing = {
  /** Closes the sheet as its close button does. */
  dismiss: () => void;
  discard: () => void;
  /** Shown below the question, instead of the sentence with the sheet's name. */
  message?: string;
};

/**
 * Protects a sheet's unsaved content. A browser's back button only dismisses the sheet. Leaving the screen below in
 * another way asks the user first, and so does closing the page, unless the content is "storedOnDevice".
 */
export function useUnsavedSheetGuard(
  unsaved: boolean | 'storedOnDevice',
  name: string | undefined,
  { dismiss, discard, message }: SheetClosing,
) {
  const isUnsaved = unsaved !== false;
  const isSignedIn = useAuth().isAuthenticated;
  useUnsentWork('form', unsaved === true);
  useBlockedNavigation(isUnsaved && isSignedIn, ({ leave, stay }) =>
    askToDiscard(
      () => {
        discard();
        leave();
      },
      { name, message, stay },
    ),
  );

  const isOnTop = use(IsScreenOnTop);
  const pathname = usePathname();
  const onBack = useEffectEvent(dismiss);
  useEffect(
    () => (isUnsaved && isOnTop ? interceptBackButton(() => onBack(), pathname) : undefined),
    [isUnsaved, isOnTop, pathname],
  );
}
