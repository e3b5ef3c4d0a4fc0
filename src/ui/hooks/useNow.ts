import { use, useEffect, useState } from 'react';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { ScreenOnTop } from '../overlay/layers';

/**
 * Returns the current time, and updates it every `periodMs`. It isn't updated while nobody can see it, but as soon as
 * the user returns.
 */
export function useNow(periodMs = 60_000) {
  const [now, setNow] = useState(Date.now);
  const isOnTop = use(ScreenOnTop);
  useEffect(() => {
    if (!isOnTop) return;
    let timer: ReturnType<typeof setInterval> | undefined;
    const tick = () => setNow(Date.now());
    function updateTimer(isActive: boolean) {
      clearInterval(timer);
      if (!isActive) return;
      tick();
      timer = setInterval(tick, periodMs);
    }
    updateTimer(isInForeground());
    const stop = onForegroundChange(updateTimer);
    return () => {
      stop();
      clearInterval(timer);
    };
  }, [periodMs, isOnTop]);
  return now;
}
