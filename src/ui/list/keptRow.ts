import { createContext, use, useEffect } from 'react';

/**
 * Provided by a list that renders only the rows near the visible ones. Keeps the surrounding row rendered until the
 * returned function is called.
 */
export const KeepRow = createContext<(() => () => void) | null>(null);

/**
 * Keeps the surrounding row rendered while it contains something that would otherwise stop, such as a recording that
 * plays while the user reads elsewhere.
 */
export function useKeptRow(isWanted: boolean) {
  const keep = use(KeepRow);
  useEffect(() => {
    if (isWanted) return keep?.();
  }, [isWanted, keep]);
}
