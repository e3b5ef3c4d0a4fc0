import { useEffect, useState } from 'react';

/** Returns a flag, and a function that sets it for `durationMs`, for example for a check mark after an action. */
export function useTemporaryFlag(durationMs: number) {
  const [moment, setMoment] = useState<object | null>(null);
  useEffect(() => {
    if (!moment) return;
    const timer = setTimeout(() => setMoment(null), durationMs);
    return () => clearTimeout(timer);
  }, [moment, durationMs]);
  return [moment !== null, () => setMoment({})] as const;
}
