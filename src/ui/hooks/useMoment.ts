import { useEffect, useState } from 'react';

/** True for so long after `begin`, as for a check mark that confirms an action. Each call starts the time anew. */
export function useMoment(durationMs: number) {
  const [moment, setMoment] = useState<object | null>(null);
  useEffect(() => {
    if (!moment) return;
    const timer = setTimeout(() => setMoment(null), durationMs);
    return () => clearTimeout(timer);
  }, [moment, durationMs]);
  return [moment !== null, () => setMoment({})] as const;
}
