import type { KeyboardEvent } from 'react';
import type { TextInputProps } from 'react-native';
import { hasMouse } from './focusOnDesktop.web';

/**
 * On a touch screen, Enter leaves the field (the default), which closes the on-screen keyboard. With a real keyboard,
 * the user can go on typing.
 */
export const enterLeavesField = matchMedia('(pointer: coarse)').matches ? undefined : false;

/** Browsers render the text before they report the next key, so nothing has to wait. */
export const useSubmitWithText = (onSubmit: TextInputProps['onSubmitEditing']) => onSubmit;

type OnKeyPress = TextInputProps['onKeyPress'];

/** Returns the handler for `onKeyPress`. With `sendOnEnter`, Enter sends the text, if the device has a mouse. */
export function keyPressHandler(onKeyPress: OnKeyPress, sendOnEnter?: () => unknown) {
  if (!sendOnEnter) return onKeyPress;
  const onKey = (event: KeyboardEvent<HTMLTextAreaElement> & Parameters<NonNullable<OnKeyPress>>[0]) => {
    onKeyPress?.(event);
    // The Enter that confirms an input method's word has the key code 229.
    if (event.keyCode !== 13 || event.shiftKey || event.altKey || !hasMouse()) return;
    const isSendBlocked = !event.repeat && sendOnEnter() === false;
    const { value, selectionStart } = event.currentTarget;
    // When the text can't be sent now, Enter at its end adds a line, so that the next words don't join the
    // last one.
    const addsLine = isSendBlocked && value.trim() && selectionStart === value.length;
    if (!addsLine) event.preventDefault();
  };
  return onKey as OnKeyPress;
}
