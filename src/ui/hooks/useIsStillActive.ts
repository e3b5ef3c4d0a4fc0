import { useEffect, useRef } from 'react';

/**
 * For code that has waited for a request: returns a function that tells whether the component is still mounted and
 * `condition` still true.
 */
export function useIsStillActive(condition = true) {
  const holds = useRef(condition);
  useEffect(() => {
    holds.current = condition;
    return () => {
      holds.current = false;
    };
  }, [condition]);
  return () => holds.current;
}
