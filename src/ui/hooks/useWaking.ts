import { useEffect, useState } from 'react';

const WAKE_MS = 1000;

/**
 * For what comes up by itself and takes an answer: it is awake a second later, so that a finger on its way elsewhere
 * answers nothing. Each press meanwhile begins the wait anew: give `notePress` to the view around as its
 * `onStartShouldSetResponderCapture`.
 */
export function useWaking(sleepsAtFirst = true) {
  const [isAwake, setAwake] = useState(!sleepsAtFirst);
  const [presses, setPresses] = useState(0);
  useEffect(() => {
    if (isAwake) return;
    const timer = setTimeout(setAwake, WAKE_MS, true);
    return () => clearTimeout(timer);
  }, [isAwake, presses]);
  const notePress = () => {
    if (!isAwake) setPresses((count) => count + 1);
    return false;
  };
  return [isAwake, notePress] as const;
}
