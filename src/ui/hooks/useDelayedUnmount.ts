import { useState } from 'react';
import { useHasLasted } from './useHasLasted';

/** True while `isShown` is true, and for `ms` afterwards, so that there is time for an exit animation. */
export function useDelayedUnmount(isShown: boolean, ms: number) {
  const [wasShown, setWasShown] = useState(isShown);
  if (isShown && !wasShown) setWasShown(true);
  const isOver = useHasLasted(wasShown && !isShown ? 'hidden' : null, ms);
  return isShown || (wasShown && !isOver);
}
