import type { KeyboardEvent } from 'react';
import type { TextInputProps } from 'react-native';
import { typesUnasked } from './inviteTyping.web';

/** A keyboard on the screen goes away with the focus. With a real one, the next letters would go nowhere. */
export const enterLeavesField = matchMedia('(pointer: coarse)').matches ? undefined : false;

/** A browser's text is drawn before its next key. */
export const useSubmitWithText = (onSubmit: TextInputProps['onSubmitEditing']) => onSubmit;

type OnKeyPress = TextInputProps['onKeyPress'];

export function pressKey(onKeyPress: OnKeyPress, onEnter?: () => unknown) {
  if (!onEnter) return onKeyPress;
  const press = (event: KeyboardEvent<HTMLTextAreaElement> & Parameters<NonNullable<OnKeyPress>>[0]) => {
    onKeyPress?.(event);
    // An input method's own Enter has another code.
    if (event.keyCode !== 13 || event.shiftKey || event.altKey || !typesUnasked()) return;
    const isHeldBack = !event.repeat && onEnter() === false;
    const { value, selectionStart } = event.currentTarget;
    // Behind a text the next words would stand at its last one.
    const addsLine = isHeldBack && value.trim() && selectionStart === value.length;
    if (!addsLine) event.preventDefault();
  };
  return press as OnKeyPress;
}
