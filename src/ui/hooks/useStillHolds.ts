import { useEffect, useRef } from 'react';

/**
 * Returns a function for code that has waited for a request. It tells whether the component is still mounted and
 * `condition` is still true.
 */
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
