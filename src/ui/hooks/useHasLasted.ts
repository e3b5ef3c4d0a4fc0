import { useEffect, useState } from 'react';

/** Whether `state` has stayed the same for `ms`. Always false for null. */
export function useHasLasted(state: string | null, ms: number): boolean {
  const [lasting, setLasting] = useState<string | null>(null);
  useEffect(() => {
    if (state === null) return;
    const timer = setTimeout(() => setLasting(state), ms);
    return () => {
      clearTimeout(timer);
      setLasting(null);
    };
  }, [state, ms]);
  return state !== null && lasting === state;
}
