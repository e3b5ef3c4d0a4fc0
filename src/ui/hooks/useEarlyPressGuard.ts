import { useEffect, useState } from 'react';

/**
 * For a button that appears by itself. Presses in the first `delayMs` may have been meant for something else, so they
 * must be ignored while `acceptsPresses` is false.
 *
 * Each of them restarts the delay: pass `restartDelay` to the surrounding view as `onStartShouldSetResponderCapture`.
 * So does a new `occasion`, such as the next question.
 */
export function useEarlyPressGuard(delayMs = 1000, occasion = '') {
  const [acceptsPresses, setAcceptsPresses] = useState(delayMs === 0);
  const [presses, setPresses] = useState(0);
  const [lastOccasion, setLastOccasion] = useState(occasion);
  if (lastOccasion !== occasion) {
    setLastOccasion(occasion);
    setAcceptsPresses(delayMs === 0);
  }
  useEffect(() => {
    if (acceptsPresses) return;
    const timer = setTimeout(setAcceptsPresses, delayMs, true);
    return () => clearTimeout(timer);
  }, [acceptsPresses, presses, delayMs, lastOccasion]);
  const restartDelay = () => {
    if (!acceptsPresses) setPresses((count) => count + 1);
    return false;
  };
  return [acceptsPresses, restartDelay] as const;
}
