import type { KeyboardEvent } from 'react';
import type { TextInputProps } from 'react-native';
import { enterLeavesField } from './enterKey';

const handlers = {
  onKeyPress(event: KeyboardEvent<HTMLTextAreaElement>) {
    // An input method's own Enter has another code, and Shift+Enter does add a line.
    if (event.keyCode !== 13 || event.shiftKey) return;
    event.preventDefault();
    if (enterLeavesField !== false) event.currentTarget.blur();
  },
};

export const enterAddsNoLine = handlers as object as TextInputProps;
