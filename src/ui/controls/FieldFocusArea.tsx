import type { RefObject } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { Pressable } from './Pressable';
import { forgetLastPress } from './secondPress';
import type { TextInputHandle } from './TextInput';

type Props = { field: RefObject<TextInputHandle | null> };

/**
 * Focuses a text field when the user presses anywhere in the box around it. Must be the first child of that box, below
 * the field and its buttons.
 */
export const FieldFocusArea = ({ field }: Props) => (
  <Pressable
    role="none"
    accessible={false}
    tabIndex={-1}
    onPress={() => {
      // The user may have just missed a button, so the next press isn't a double press.
      forgetLastPress();
      // Android's back button closes the keyboard but keeps the focus. Then `focus` alone wouldn't open it again.
      if (!Keyboard.isVisible()) field.current?.blur();
      field.current?.focus();
    }}
    feedback="none"
    style={StyleSheet.absoluteFill}
  />
);
