import { useEffect, useId } from 'react';
import { Keyboard, type TextInputProps } from 'react-native';
import { createEmitter } from '@/services/createEmitter';
import { createStore } from '@/services/createStore';
import { isInForeground } from '@/services/device/system/foreground';
import { beginAnew } from './secondPress';

/** The field into which the user is writing: it has the focus, and holds text. */
export const writtenField = createStore<string | null>(null);

/** A press on "Send" takes the focus first, and must still find its button. */
const PRESS_MS = 500;
let lostFocus: ReturnType<typeof setTimeout> | undefined;

const end = (field: string) => writtenField.set((written) => (written === field ? null : written));

// Android's back button puts the keyboard away, and leaves the field the focus: who has written there reads now.
// It also goes as the app leaves, and is there again with it.
Keyboard.addListener('keyboardDidHide', () => {
  const field = writtenField.snapshot();
  if (field && isInForeground()) lostFocus = setTimeout(end, PRESS_MS, field);
});

/** For what nobody has asked for, and would take the keyboard from somebody who is writing. */
export const untilNobodyWrites = () =>
  new Promise<void>((resolve) => {
    const look = () => {
      if (writtenField.snapshot() !== null) return;
      stop();
      resolve();
    };
    const stop = writtenField.subscribe(look);
    look();
  });

/** For a press that asks for what would wait until the user has written. */
export function stopWriting() {
  Keyboard.dismiss();
  writtenField.set(null);
}

/** A field has lost the focus, and its last word is what it stays. */
export const fieldLeft = createEmitter();

/** Handlers for a field, which tell when the user writes into it. */
export function useTypingReport({ value, onChangeText, onBlur }: TextInputProps) {
  const field = useId();
  const isEmpty = value === '';

  useEffect(() => {
    if (isEmpty) end(field);
  }, [field, isEmpty]);
  useEffect(() => () => end(field), [field]);

  return {
    onChangeText(text) {
      beginAnew();
      clearTimeout(lostFocus);
      if (text) writtenField.set(field);
      else end(field);
      onChangeText?.(text);
    },
    onBlur(event) {
      lostFocus = setTimeout(end, PRESS_MS, field);
      onBlur?.(event);
      fieldLeft.emit();
    },
  } satisfies TextInputProps;
}
