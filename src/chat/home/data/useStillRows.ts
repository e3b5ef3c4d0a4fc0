import { useState } from 'react';
import { useHasLasted } from '@/ui/hooks/useHasLasted';
import { type HomeAction, inTheirPlaces } from './homeActions';

const LONGEST_WAIT_MS = 1000;

/**
 * The home's rows as they may come up: together, when all is known or after a second. From then on they stay under the
 * finger: what is known later comes in once nobody sees them. Null until they come.
 */
export function useStillRows(actions: HomeAction[], { isLoading = false, isSeen = true }) {
  const [places, setPlaces] = useState<HomeAction['kind'][]>([]);
  const isLate = useHasLasted(isLoading ? 'loading' : null, LONGEST_WAIT_MS);
  if (places.length === 0 && isLoading && !isLate) return null;

  const rows = inTheirPlaces(actions, isSeen ? places : []);
  if (rows.some(({ kind }, place) => kind !== places[place])) setPlaces(rows.map(({ kind }) => kind));
  return rows;
}
