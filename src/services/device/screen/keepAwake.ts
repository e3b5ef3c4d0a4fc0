import { useEffect, useId } from 'react';
import { holdWakeLock } from './wakeLock';

/** Keeps the screen on while the component is mounted and `isOn` is true. Never throws. */
export function useKeepAwake(isOn = true, tag = 'screen') {
  // The system tells locks apart by their tag. If two shared one, the first to end would end both.
  const id = useId();
  useEffect(() => (isOn ? holdWakeLock(`${tag}${id}`) : undefined), [isOn, tag, id]);
}
