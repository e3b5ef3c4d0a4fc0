import type { KeyboardEvent } from 'react';
import type { TextInputProps } from 'react-native';
import { hasMouse } from './focusOnDesktop.web';

/**
 * On a touch screen, Enter leaves the field (the default), which closes the on-screen keyboard. With a real keyboard,
 * the user can go on typing.
 */
export const enterLeavesField = matchMedia('(pointer: coarse)').matches ? undefined : false;

/** Phones wait for the latest text here. Browsers render it before they report the next key. */
export const useSubmitWithText = (onSubmit: TextInputProps['onSubmitEditing']) => onSubmit;

type OnKeyPress = TextInputProps['onKeyPress'];

/** If the device has a mouse, Enter calls `sendOnEnter`, which returns false if the text can't be sent now. */
export function keyPressHandler(onKeyPress: OnKeyPress, sendOnEnter?: () => unknown) {
  if (!sendOnEnter) return onKeyPress;
  const onKey = (event: KeyboardEvent<HTMLTextAreaElement> & Parameters<NonNullable<OnKeyPress>>[0]) => {
    onKeyPress?.(event);
    // 13 is Enter. When it confirms an input method's word, the code is 229.
    if (event.keyCode !== 13 || event.shiftKey || event.altKey || !hasMouse()) return;
    const wasRefused = !event.repeat && sendOnEnter() === false;
    const { value, selectionStart } = event.currentTarget;
    // Then, Enter at the end of the text adds a line, so that the next words don't join the last one.
    const addsLine = wasRefused && value.trim() && selectionStart === value.length;
    if (!addsLine) event.preventDefault();
  };
  return onKey as OnKeyPress;
}
