import { createContext, use, useEffect } from 'react';

/**
 * Provided by a list that renders only the rows near the visible ones. Keeps the surrounding row until the returned
 * function is called.
 */
export const KeepRow = createContext<(() => () => void) | null>(null);

/** Keeps the surrounding row rendered, for example while a recording in it plays and the user reads elsewhere. */
export function useKeepRowRendered(isWanted: boolean) {
  const keep = use(KeepRow);
  useEffect(() => {
    if (isWanted) return keep?.();
  }, [isWanted, keep]);
}
