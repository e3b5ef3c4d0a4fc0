import { useEffect, useEffectEvent } from 'react';
import { useOtaBusyPublisher } from '@/services/busyStore';
import { guardHistory } from '@/services/device/navigation/historyGuard';

/**
 * While a sheet holds something unsaved, a browser's back button closes it as its ✕ does, a reload asks first,
 * and no update restarts the app.
 */
export function useUnsavedGuard(isHeld: boolean, dismiss: () => void) {
  useOtaBusyPublisher('unsaved', { composing: isHeld });
  const hear = useEffectEvent(dismiss);
  useEffect(() => (isHeld ? guardHistory(() => hear()) : undefined), [isHeld]);
}
