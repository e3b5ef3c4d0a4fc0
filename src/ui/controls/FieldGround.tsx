import type { RefObject } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { Pressable } from './Pressable';
import { beginAnew } from './secondPress';
import type { TextInputHandle } from './TextInput';

type Props = { field: RefObject<TextInputHandle | null> };

/** The first in a box with a field and its buttons: to the eye all of the box is the field, and so it is to a press. */
export const FieldGround = ({ field }: Props) => (
  <Pressable
    role="none"
    accessible={false}
    tabIndex={-1}
    onPress={() => {
      // It may have missed a button, which the next press then hits.
      beginAnew();
      // Android's back button leaves the field the focus without its keyboard: `focus` alone would do nothing.
      if (!Keyboard.isVisible()) field.current?.blur();
      field.current?.focus();
    }}
    feedback="none"
    style={StyleSheet.absoluteFill}
  />
);
