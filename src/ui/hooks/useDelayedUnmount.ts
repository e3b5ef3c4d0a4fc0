import { useState } from 'react';
import { useHasLasted } from './useHasLasted';

/** True while `isShown`, and for so long afterwards: time for an exit. */
export function useDelayedUnmount(isShown: boolean, ms: number) {
  const [wasShown, setWasShown] = useState(isShown);
  if (isShown && !wasShown) setWasShown(true);
  const isOver = useHasLasted(wasShown && !isShown ? 'hidden' : null, ms);
  return isShown || (wasShown && !isOver);
}
