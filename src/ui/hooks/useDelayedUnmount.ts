import { useState } from 'react';
import { useHasLasted } from './useHasLasted';

/** Stays true for `ms` after `isShown`, for an exit animation. */
export function useDelayedUnmount(isShown: boolean, ms: number) {
  const [wasShown, setWasShown] = useState(isShown);
  if (isShown && !wasShown) setWasShown(true);
  const isOver = useHasLasted(wasShown && !isShown ? 'hidden' : null, ms);
  return isShown || (wasShown && !isOver);
}
