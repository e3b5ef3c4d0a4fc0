import { useEffect, useState } from 'react';
import { isInForeground, onForegroundChange } from '@/services/device/system/foreground';

const TICK_MS = 60_000;

/** The time, a minute late at most. It stands still in the background, and catches up at the return. */
export function useHomeClock() {
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    let timer: ReturnType<typeof setInterval> | undefined;
    const tick = () => setNow(Date.now());
    function follow(isActive: boolean) {
      clearInterval(timer);
      if (!isActive) return;
      tick();
      timer = setInterval(tick, TICK_MS);
    }
    follow(isInForeground());
    const stop = onForegroundChange(follow);
    return () => {
      stop();
      clearInterval(timer);
    };
  }, []);
  return now;
}
