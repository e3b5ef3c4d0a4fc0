import { use, useEffect, useState } from 'react';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';
import { ScreenOnTop } from '../overlay/layers';

/** The time, one period late at most. It stands still while nobody sees it, and catches up at the return. */
export function useNow(periodMs = 60_000) {
  const [now, setNow] = useState(Date.now);
  const isOnTop = use(ScreenOnTop);
  useEffect(() => {
    if (!isOnTop) return;
    let timer: ReturnType<typeof setInterval> | undefined;
    const tick = () => setNow(Date.now());
    function follow(isActive: boolean) {
      clearInterval(timer);
      if (!isActive) return;
      tick();
      timer = setInterval(tick, periodMs);
    }
    follow(isInForeground());
    const stop = onForegroundChange(follow);
    return () => {
      stop();
      clearInterval(timer);
    };
  }, [periodMs, isOnTop]);
  return now;
}
