import { useEffect, useId } from 'react';
import { holdWakeLock } from './wakeLock';

/** Keeps the screen on while the component is there and `isOn`. Never fails. */
export function useKeepAwake(isOn = true, tag = 'screen') {
  // The system counts by tag: of two that shared one, the first to end would end both.
  const id = useId();
  useEffect(() => (isOn ? holdWakeLock(`${tag}${id}`) : undefined), [isOn, tag, id]);
}
