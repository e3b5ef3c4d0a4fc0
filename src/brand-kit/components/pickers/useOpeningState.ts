import { useState } from 'react';

/**
 * Like `useState` for a sheet, but resets the state whenever `opening` changes: for example, when the sheet opens for
 * another colour.
 */
export function useOpeningState<State>(opening: unknown[], initial: State) {
  const key = JSON.stringify(opening);
  const [held, setHeld] = useState({ key, state: initial });
  if (held.key !== key) setHeld({ key, state: initial });
  return [held.key === key ? held.state : initial, (state: State) => setHeld({ key, state })] as const;
}
