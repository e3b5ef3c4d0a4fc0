import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, Keyboard } from 'react-native';
import { correctsOnLeaving } from '@/services/device/input/lateCorrection';
import { rememberLastPress } from './secondPress';
import { focusedInput } from './TextInput';
import { fieldBeingEdited, fieldBlurred } from './typing';

/** The longest wait for the field to lose the focus, which it never reports if it is unmounted first. */
const MAX_BLUR_MS = 300;

type Press = (event: GestureResponderEvent) => void;

/**
 * iOS corrects the last word only when the field loses the focus. After "Send", that would put the text back into the
 * emptied field. So a press first removes the focus, and calls `onPress` once the corrected text is rendered.
 */
function usePressAfterCorrection(onPress: Press | null | undefined, refocuses: boolean): Press {
  const latest = useRef(onPress);
  const waitingPress = useRef<(() => void) | undefined>(undefined);
  const [corrections, setCorrections] = useState(0);

  function runWaitingPress() {
    const press = waitingPress.current;
    waitingPress.current = undefined;
    press?.();
  }
  useLayoutEffect(() => {
    latest.current = onPress;
  }, [onPress]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: It acts after each correction, and when the button goes.
  useEffect(() => {
    runWaitingPress();
    return runWaitingPress;
  }, [corrections]);

  return (event) => {
    if (waitingPress.current) return;
    const field = focusedInput();
    // Without typed text, there is nothing to correct.
    if (fieldBeingEdited.snapshot() === null || !field) return onPress?.(event);
    // The correction counts as typing, which would hide a double press from the app.
    const restoreLastPress = rememberLastPress();
    waitingPress.current = () => latest.current?.(event);
    const stop = fieldBlurred.on(proceed);
    const timer = setTimeout(proceed, MAX_BLUR_MS);
    function proceed() {
      stop();
      clearTimeout(timer);
      restoreLastPress();
      if (refocuses) field?.focus();
      setCorrections((count) => count + 1);
    }
    Keyboard.dismiss();
  };
}

export const usePressWithText = correctsOnLeaving
  ? usePressAfterCorrection
  : (onPress: Press | null | undefined) => onPress;
