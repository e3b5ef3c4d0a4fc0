import { useEffect, useRef } from 'react';

/** For what follows a wait: tells whether the caller is still there. */
export function useIsShown() {
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return () => isShown.current;
}
