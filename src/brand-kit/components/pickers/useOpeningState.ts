import { useState } from 'react';

/**
 * Keeps the state of a sheet, and resets it whenever `opening` changes, such as the colour for which the sheet was
 * opened.
 */
export function useOpeningState<State>(opening: unknown[], initial: State) {
  const key = JSON.stringify(opening);
  const [held, setHeld] = useState({ key, state: initial });
  if (held.key !== key) setHeld({ key, state: initial });
  return [held.key === key ? held.state : initial, (state: State) => setHeld({ key, state })] as const;
}
