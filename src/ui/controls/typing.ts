import { useEffect, useId } from 'react';
import { Keyboard, type TextInputProps } from 'react-native';
import { createEmitter } from '@/services/createEmitter';
import { createStore } from '@/services/createStore';
import { isInForeground } from '@/services/device/system/foreground';
import { forgetLastPress } from './secondPress';

/** The field in which the user is writing: it has the focus and contains text. */
export const fieldBeingEdited = createStore<string | null>(null);

/**
 * A press on "Send" takes the focus from the field. The user counts as writing a little longer, so nothing opens in
 * front of the button.
 */
const SEND_PRESS_MS = 500;
let endTimer: ReturnType<typeof setTimeout> | undefined;

const endWriting = (field: string) => fieldBeingEdited.set((current) => (current === field ? null : current));

/** Whether the user has just sent or deleted a text. They may already be beginning the next one. */
export const isBetweenTexts = createStore(false);
const NEXT_TEXT_MS = 1000;
let nextTextTimer: ReturnType<typeof setTimeout> | undefined;

function endText(field: string) {
  if (fieldBeingEdited.snapshot() !== field) return;
  isBetweenTexts.set(true);
  clearTimeout(nextTextTimer);
  nextTextTimer = setTimeout(() => isBetweenTexts.set(false), NEXT_TEXT_MS);
  endWriting(field);
}

// When Android's back button closes the keyboard, the field keeps the focus, but the user has stopped writing. If they
// leave the app, they are still writing.
Keyboard.addListener('keyboardDidHide', () => {
  const field = fieldBeingEdited.snapshot();
  if (field && isInForeground()) endTimer = setTimeout(endWriting, SEND_PRESS_MS, field);
});

/** Wait for this before showing something unexpected, which would close the user's keyboard. */
export const untilNotWriting = () =>
  new Promise<void>((resolve) => {
    const check = () => {
      if (fieldBeingEdited.snapshot() !== null) return;
      stop();
      resolve();
    };
    const stop = fieldBeingEdited.subscribe(check);
    check();
  });

/** Call this if the user asks for something that would otherwise wait until they stop writing. */
export function stopWriting() {
  Keyboard.dismiss();
  fieldBeingEdited.set(null);
}

/** Sent when a field has lost the focus. By then, the keyboard has corrected its last word. */
export const fieldBlurred = createEmitter();

export function useTypingReport({ value, onChangeText, onBlur }: TextInputProps) {
  const field = useId();
  const isEmpty = value === '';

  useEffect(() => {
    if (isEmpty) endText(field);
  }, [field, isEmpty]);
  useEffect(() => () => endWriting(field), [field]);

  return {
    onChangeText(text) {
      // A press after typing is never the second of a double press.
      forgetLastPress();
      clearTimeout(endTimer);
      if (text) fieldBeingEdited.set(field);
      else endText(field);
      onChangeText?.(text);
    },
    onBlur(event) {
      endTimer = setTimeout(endWriting, SEND_PRESS_MS, field);
      onBlur?.(event);
      fieldBlurred.emit();
    },
  } satisfies TextInputProps;
}
