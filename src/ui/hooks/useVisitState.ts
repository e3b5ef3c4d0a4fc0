import { use, useState } from 'react';
import { ScreenOnTop } from '../overlay/layers';

/**
 * For what stands over its screen, such as an open sheet: it goes when the screen is left. A tab outlives each visit, and
 * what was open there must not spring up at the next.
 */
export function useVisitState<Value>(initial: Value) {
  const isOnTop = use(ScreenOnTop);
  const [value, setValue] = useState(initial);
  if (!isOnTop && value !== initial) setValue(initial);
  return [value, setValue] as const;
}
