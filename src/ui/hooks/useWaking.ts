import { useEffect, useState } from 'react';

/**
 * For something that appears by itself and asks for an answer. Ignore presses until it is awake, after `sleepMs`,
 * because they may have been meant for something else.
 *
 * Each press in that time starts the wait again: pass `notePress` to the surrounding view as
 * `onStartShouldSetResponderCapture`. So does a new `occasion`.
 */
export function useWaking(sleepMs = 1000, occasion = '') {
  const [isAwake, setAwake] = useState(sleepMs === 0);
  const [presses, setPresses] = useState(0);
  const [last, setLast] = useState(occasion);
  if (last !== occasion) {
    setLast(occasion);
    setAwake(sleepMs === 0);
  }
  useEffect(() => {
    if (isAwake) return;
    const timer = setTimeout(setAwake, sleepMs, true);
    return () => clearTimeout(timer);
  }, [isAwake, presses, sleepMs, last]);
  const notePress = () => {
    if (!isAwake) setPresses((count) => count + 1);
    return false;
  };
  return [isAwake, notePress] as const;
}
