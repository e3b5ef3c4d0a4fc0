import type { KeyboardEvent } from 'react';
import type { TextInputProps } from 'react-native';
import { hasMouse } from './focusOnDesktop.web';

/**
 * Whether Enter removes the focus from a single-line field, which closes the on-screen keyboard. Undefined is React
 * Native's default, and means yes.
 */
export const enterLeavesField = matchMedia('(pointer: coarse)').matches ? undefined : false;

/** Browsers have rendered the latest text before they report Enter, unlike phones. */
export const useSubmitWithText = (onSubmit: TextInputProps['onSubmitEditing']) => onSubmit;

type OnKeyPress = TextInputProps['onKeyPress'];

/** On devices with a mouse, Enter calls `sendOnEnter`. It returns false if the text can't be sent now. */
export function keyPressHandler(onKeyPress: OnKeyPress, sendOnEnter?: () => unknown) {
  if (!sendOnEnter) return onKeyPress;
  const onKey = (event: KeyboardEvent<HTMLTextAreaElement> & Parameters<NonNullable<OnKeyPress>>[0]) => {
    onKeyPress?.(event);
    // 13 is Enter. When it confirms an input method's word, the code is 229.
    if (event.keyCode !== 13 || event.shiftKey || event.altKey || !hasMouse()) return;
    const wasRefused = !event.repeat && sendOnEnter() === false;
    const { value, selectionStart } = event.currentTarget;
    // If the text can't be sent now, Enter at its end adds a line. Otherwise, the next text would join the last word.
    const addsLine = wasRefused && value.trim() && selectionStart === value.length;
    if (!addsLine) event.preventDefault();
  };
  return onKey as OnKeyPress;
}
