import type { RefObject } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { Pressable } from './Pressable';
import { forgetLastPress } from './secondPress';
import type { TextInputHandle } from './TextInput';

type Props = { field: RefObject<TextInputHandle | null> };

/**
 * Focuses the field when the user presses anywhere in the box around it, because the whole box looks like the field.
 * Must be the first child of a box with a field and its buttons.
 */
export const FieldGround = ({ field }: Props) => (
  <Pressable
    role="none"
    accessible={false}
    tabIndex={-1}
    onPress={() => {
      // The user may have just missed a button. If the next press hits it, that press must count.
      forgetLastPress();
      // Android's back button closes the keyboard, but the field keeps the focus. Then `focus` alone would do nothing.
      if (!Keyboard.isVisible()) field.current?.blur();
      field.current?.focus();
    }}
    feedback="none"
    style={StyleSheet.absoluteFill}
  />
);
