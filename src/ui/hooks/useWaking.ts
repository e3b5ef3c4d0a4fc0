import { useEffect, useState } from 'react';

/**
 * For what comes up by itself and takes an answer: it is awake a second later, or as soon as you say, so that a finger
 * on its way elsewhere answers nothing. Each press meanwhile begins the wait anew: give `notePress` to the view around as its
 * `onStartShouldSetResponderCapture`.
 */
export function useWaking(sleepMs = 1000) {
  const [isAwake, setAwake] = useState(sleepMs === 0);
  const [presses, setPresses] = useState(0);
  useEffect(() => {
    if (isAwake) return;
    const timer = setTimeout(setAwake, sleepMs, true);
    return () => clearTimeout(timer);
  }, [isAwake, presses, sleepMs]);
  const notePress = () => {
    if (!isAwake) setPresses((count) => count + 1);
    return false;
  };
  return [isAwake, notePress] as const;
}
