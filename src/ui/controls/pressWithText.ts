import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, Keyboard } from 'react-native';
import { correctsOnLeaving } from '@/services/device/input/lateCorrection';
import { holdPress } from './secondPress';
import { focusedInput } from './TextInput';
import { fieldLeft, writtenField } from './typing';

/** Longer than the keyboard takes to let go. A field that goes meanwhile tells nothing. */
const LEAVING_MS = 300;

type Press = (event: GestureResponderEvent) => void;

/**
 * The press of a button that takes what was typed. Where the last word is still to be corrected, it leaves the field
 * first, and acts once the corrected text has been drawn: what comes later would stand in the emptied field again. One
 * after which the user goes on typing there `returns` to the field.
 */
function usePressAfterCorrection(onPress: Press | null | undefined, returns: boolean): Press {
  const latest = useRef(onPress);
  const waiting = useRef<(() => void) | undefined>(undefined);
  const [corrections, setCorrections] = useState(0);

  function act() {
    const press = waiting.current;
    waiting.current = undefined;
    press?.();
  }
  useLayoutEffect(() => {
    latest.current = onPress;
  }, [onPress]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: It acts after each correction, and when the button goes.
  useEffect(() => {
    act();
    return act;
  }, [corrections]);

  return (event) => {
    if (waiting.current) return;
    const field = focusedInput();
    if (writtenField.snapshot() === null || !field) return onPress?.(event);
    const endPress = holdPress();
    waiting.current = () => latest.current?.(event);
    const stop = fieldLeft.on(goOn);
    const timer = setTimeout(goOn, LEAVING_MS);
    function goOn() {
      stop();
      clearTimeout(timer);
      endPress();
      if (returns) field?.focus();
      setCorrections((count) => count + 1);
    }
    Keyboard.dismiss();
  };
}

export const usePressWithText = correctsOnLeaving
  ? usePressAfterCorrection
  : (onPress: Press | null | undefined) => onPress;
