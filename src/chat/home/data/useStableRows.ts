import { useState } from 'react';
import { useHasLasted } from '@/ui/hooks/useHasLasted';
import { type HomeAction, keepPlaces } from './homeActions';

const LONGEST_WAIT_MS = 1000;

/**
 * Returns the rows of the home screen, or null until everything has loaded or a second has passed. While they are on
 * screen, they keep their places, so that the user doesn't press the wrong one.
 */
export function useStableRows(actions: HomeAction[], { isLoading = false, isOnScreen = true }) {
  const [places, setPlaces] = useState<HomeAction['kind'][]>([]);
  const isLate = useHasLasted(isLoading ? 'loading' : null, LONGEST_WAIT_MS);
  if (places.length === 0 && isLoading && !isLate) return null;

  const rows = keepPlaces(actions, isOnScreen ? places : []);
  if (rows.some(({ kind }, index) => kind !== places[index])) setPlaces(rows.map(({ kind }) => kind));
  return rows;
}
