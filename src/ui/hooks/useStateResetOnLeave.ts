import { use, useState } from 'react';
import { IsScreenOnTop } from '../overlay/layers';

/**
 * State for something that covers its screen, such as an open sheet. Tabs stay mounted, so without a reset the sheet
 * would still be open when the user returns.
 */
export function useStateResetOnLeave<Value>(initial: Value) {
  const isOnTop = use(IsScreenOnTop);
  const [value, setValue] = useState(initial);
  if (!isOnTop && value !== initial) setValue(initial);
  return [value, setValue] as const;
}
