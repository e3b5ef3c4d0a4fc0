import { use, useEffect, useState } from 'react';
import { IsScreenOnTop } from '@/ui/overlay/layers';

const HINT_PERIOD_MS = 10_000;

/** Returns a placeholder, and the next one every ten seconds while `isActive` and the screen is visible. */
export function useComposerHint(lines: string[], isActive: boolean) {
  const series = `${lines.length} ${lines[0]}`;
  const [shown, setShown] = useState({ series, steps: 0 });
  if (shown.series !== series) setShown({ series, steps: 0 });

  const count = lines.length;
  const isMoving = use(IsScreenOnTop) && isActive && count > 1;
  useEffect(() => {
    if (!isMoving) return;
    const timer = setInterval(() => setShown((now) => ({ ...now, steps: now.steps + 1 })), HINT_PERIOD_MS);
    return () => clearInterval(timer);
  }, [isMoving]);

  return lines[shown.steps % count] ?? '';
}
