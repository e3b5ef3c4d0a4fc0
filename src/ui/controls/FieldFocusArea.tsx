import type { RefObject } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { Pressable } from './Pressable';
import { forgetLastPress } from './secondPress';
import type { TextInputHandle } from './TextInput';

type Props = { field: RefObject<TextInputHandle | null> };

/**
 * Makes a whole box look and act like its text field: a press anywhere in the box focuses the field. Must be the first
 * child of the box, below the field and its buttons.
 */
export const FieldFocusArea = ({ field }: Props) => (
  <Pressable
    role="none"
    accessible={false}
    tabIndex={-1}
    onPress={() => {
      // The user may have just missed a button. Their next press, on the button, must not be ignored as a double press.
      forgetLastPress();
      // Android's back button closes the keyboard, but the field keeps the focus. Then `focus` alone wouldn't open it
      // again.
      if (!Keyboard.isVisible()) field.current?.blur();
      field.current?.focus();
    }}
    feedback="none"
    style={StyleSheet.absoluteFill}
  />
);
