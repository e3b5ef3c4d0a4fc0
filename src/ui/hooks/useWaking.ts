import { useEffect, useState } from 'react';

/**
 * For what comes up by itself and takes an answer: it is awake a second later, or as soon as you say, so that a finger
 * on its way elsewhere answers nothing. Each press meanwhile begins the wait anew: give `notePress` to the view around as its
 * `onStartShouldSetResponderCapture`. With another `occasion` it falls asleep again.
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
