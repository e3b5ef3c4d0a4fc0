import { useEffect, useEffectEvent } from 'react';
import { holdBackButton } from '@/services/device/navigation/historyGuard';
import { useUnsentWork } from '@/services/unsentWork';

/** While a sheet holds something unsaved, a browser's back button closes it as its ✕ does. */
export function useUnsavedGuard(isHeld: boolean, dismiss: () => void) {
  useUnsentWork('form', isHeld);
  const hear = useEffectEvent(dismiss);
  useEffect(() => (isHeld ? holdBackButton(() => hear()) : undefined), [isHeld]);
}
