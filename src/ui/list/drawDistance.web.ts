import { useEffect } from 'react';
import { beforeWholePage } from '@/services/device/screen/wholePage';
import { useStateResetOnLeave } from '../hooks/useStateResetOnLeave';

/** The list's own default. Without a value, the list would keep the last one. */
const NEARBY = 500;
/** More than the height of any list. */
const EVERYTHING = 1e9;

/**
 * Browsers search and select only rendered rows. So after Ctrl+F or Ctrl+A, a list renders all of its rows until the
 * user leaves the screen.
 */
export function useDrawDistance(wanted = NEARBY): number {
  const [rendersAll, setRendersAll] = useStateResetOnLeave(false);
  useEffect(() => beforeWholePage(() => setRendersAll(true)), [setRendersAll]);
  return rendersAll ? EVERYTHING : wanted;
}
