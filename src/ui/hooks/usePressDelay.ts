import { useEffect, useState } from 'react';

/**
 * For a button that appears by itself, such as the answer to a question. `acceptsPresses` is false for the first
 * `delayMs`: presses in that time may have been meant for something else, and must be ignored.
 *
 * Each press in that time starts it again: pass `notePress` to the surrounding view as
 * `onStartShouldSetResponderCapture`. A new `occasion`, such as the next question, also starts it again.
 */
export function usePressDelay(delayMs = 1000, occasion = '') {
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
  const notePress = () => {
    if (!acceptsPresses) setPresses((count) => count + 1);
    return false;
  };
  return [acceptsPresses, notePress] as const;
}
