import { useState } from 'react';

/** A sheet's state, which begins afresh whenever what it was opened on changes. */
export function useOpeningState<State>(opening: unknown[], initial: State) {
  const key = JSON.stringify(opening);
  const [held, setHeld] = useState({ key, state: initial });
  if (held.key !== key) setHeld({ key, state: initial });
  return [held.key === key ? held.state : initial, (state: State) => setHeld({ key, state })] as const;
}
