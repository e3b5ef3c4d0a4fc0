import { use, useState } from 'react';
import { ScreenOnTop } from '../overlay/layers';

/**
 * State for something that covers its screen, such as an open sheet. It is reset when the user leaves the screen. Tabs
 * stay mounted, so the sheet would otherwise still be open when the user returns.
 */
export function useVisitState<Value>(initial: Value) {
  const isOnTop = use(ScreenOnTop);
  const [value, setValue] = useState(initial);
  if (!isOnTop && value !== initial) setValue(initial);
  return [value, setValue] as const;
}
