import { useEffect, useRef } from 'react';

/** For what follows a wait: tells whether the caller is still shown, and its condition true by then. */
export function useStillHolds(condition = true) {
  const holds = useRef(condition);
  useEffect(() => {
    holds.current = condition;
    return () => {
      holds.current = false;
    };
  }, [condition]);
  return () => holds.current;
}
