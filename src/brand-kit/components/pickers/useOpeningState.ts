import { useState } from 'react';

/** Like `useState` for a sheet, but resets the state whenever `opening` changes, such as the colour to edit. */
export function useOpeningState<State>(opening: unknown[], initial: State) {
  const key = JSON.stringify(opening);
  const [keyedState, setKeyedState] = useState({ key, state: initial });
  if (keyedState.key !== key) setKeyedState({ key, state: initial });
  return [
    keyedState.key === key ? keyedState.state : initial,
    (state: State) => setKeyedState({ key, state }),
  ] as const;
}
