import { useEffect, useState } from 'react';

/**
 * For something that appears by itself and asks for an answer. Ignore presses for the first `delayMs`, because they
 * may have been meant for something else.
 *
 * Each press in that time starts the wait again: pass `notePress` to the surrounding view as
 * `onStartShouldSetResponderCapture`. So does a new `occasion`.
 */
export function usePressDelay(delayMs = 1000, occasion = '') {
  const [acceptsPresses, setAcceptsPresses] = useState(delayMs === 0);
  const [presses, setPresses] = useState(0);
  const [last, setLast] = useState(occasion);
  if (last !== occasion) {
    setLast(occasion);
    setAcceptsPresses(delayMs === 0);
  }
  useEffect(() => {
    if (acceptsPresses) return;
    const timer = setTimeout(setAcceptsPresses, delayMs, true);
    return () => clearTimeout(timer);
  }, [acceptsPresses, presses, delayMs, last]);
  const notePress = () => {
    if (!acceptsPresses) setPresses((count) => count + 1);
    return false;
  };
  return [acceptsPresses, notePress] as const;
}
