import { createContext, use, useEffect } from 'react';

/** From a list that draws only what is near: keeps the row around drawn until the returned function is called. */
export const KeepRow = createContext<(() => () => void) | null>(null);

/** For what would end with its row, such as a recording that plays while its user reads on elsewhere. */
export function useKeptRow(isWanted: boolean) {
  const keep = use(KeepRow);
  useEffect(() => {
    if (isWanted) return keep?.();
  }, [isWanted, keep]);
}
