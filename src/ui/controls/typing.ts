import { useEffect, useId } from 'react';
import { Keyboard, type TextInputProps } from 'react-native';
import { createEmitter } from '@/services/createEmitter';
import { createStore } from '@/services/createStore';
import { isInForeground } from '@/services/device/system/foreground';
import { forgetLastPress } from './secondPress';

/**
 * The id of the field in which the user is writing: it has the focus and contains text. Null if they aren't writing.
 */
export const writtenField = createStore<string | null>(null);

/**
 * A press on "Send" first takes the focus from the field. The user still counts as writing for this time, so that
 * nothing opens in front of the button.
 */
const SEND_PRESS_MS = 500;
let endTimer: ReturnType<typeof setTimeout> | undefined;

const endWriting = (field: string) => writtenField.set((written) => (written === field ? null : written));

// Android's back button closes the keyboard, but the field keeps the focus. The user is then reading, not writing. The
// keyboard also closes when the user leaves the app, but then it opens again when they return.
Keyboard.addListener('keyboardDidHide', () => {
  const field = writtenField.snapshot();
  if (field && isInForeground()) endTimer = setTimeout(endWriting, SEND_PRESS_MS, field);
});

/**
 * Resolves when the user isn't writing. Wait for this before showing something that they haven't asked for, because it
 * would close their keyboard.
 */
export const untilNotWriting = () =>
  new Promise<void>((resolve) => {
    const check = () => {
      if (writtenField.snapshot() !== null) return;
      stop();
      resolve();
    };
    const stop = writtenField.subscribe(check);
    check();
  });

/** Call this if the user presses a button for something that would otherwise wait until they have stopped writing. */
export function stopWriting() {
  Keyboard.dismiss();
  writtenField.set(null);
}

/** Sent when a field has lost the focus, and its last word has been corrected. */
export const fieldBlurred = createEmitter();

/** Returns handlers for a field that report when the user writes in it. */
export function useTypingReport({ value, onChangeText, onBlur }: TextInputProps) {
  const field = useId();
  const isEmpty = value === '';

  useEffect(() => {
    if (isEmpty) endWriting(field);
  }, [field, isEmpty]);
  useEffect(() => () => endWriting(field), [field]);

  return {
    onChangeText(text) {
      forgetLastPress();
      clearTimeout(endTimer);
      if (text) writtenField.set(field);
      else endWriting(field);
      onChangeText?.(text);
    },
    onBlur(event) {
      endTimer = setTimeout(endWriting, SEND_PRESS_MS, field);
      onBlur?.(event);
      fieldBlurred.emit();
    },
  } satisfies TextInputProps;
}
