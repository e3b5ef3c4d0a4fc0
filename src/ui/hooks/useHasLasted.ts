import { useEffect, useState } from 'react';

/** Whether `state` has stayed the same for `ms`. Always false for null. */
export function useHasLasted(state: string | null, ms: number): boolean {
  const [lastedState, setLastedState] = useState<string | null>(null);
  useEffect(() => {
    if (state === null) return;
    const timer = setTimeout(() => setLastedState(state), ms);
    return () => {
      clearTimeout(timer);
      setLastedState(null);
    };
  }, [state, ms]);
  return state !== null && lastedState === state;
}
