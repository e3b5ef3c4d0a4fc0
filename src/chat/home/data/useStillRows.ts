import { use, useState } from 'react';
import { useHasLasted } from '@/ui/hooks/useHasLasted';
import { ScreenOnTop } from '@/ui/overlay/layers';
import { type HomeAction, inTheirPlaces } from './homeActions';

const LONGEST_WAIT_MS = 1000;

/**
 * The home's rows as they may come up: together, when all is known or after a second. From then on each keeps its place
 * under the finger for as long as the user looks. Null until they come.
 */
export function useStillRows(actions: HomeAction[], isLoading: boolean) {
  const isSeen = use(ScreenOnTop);
  const [places, setPlaces] = useState<HomeAction['kind'][]>([]);
  const isLate = useHasLasted(isLoading ? 'loading' : null, LONGEST_WAIT_MS);
  if (places.length === 0 && isLoading && !isLate) return null;

  const rows = isSeen ? inTheirPlaces(actions, places) : actions;
  if (rows.some(({ kind }, place) => kind !== places[place])) setPlaces(rows.map(({ kind }) => kind));
  return rows;
}
