import { use, useEffect, useState } from 'react';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { IsScreenOnTop } from '../overlay/layers';

/** Returns the current time. It is updated every `periodMs` while the user can see it, and when they return. */
export function useNow(periodMs = 60_000) {
  const [now, setNow] = useState(Date.now);
  const isOnTop = use(IsScreenOnTop);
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
