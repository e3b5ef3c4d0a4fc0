/*
 * Puts a text field and a plus button in one row, where both the button and the return key lead to
 * the same `onAdd`. The caller owns the text: this code reads `value` just to style and disable
 * the button, and leaves emptying it to `onAdd`.
 */
import Plus from 'lucide-react-native/icons/plus';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';
import { moveFocusTo } from '@/services/device/input/moveFocusTo';
import { Row } from '../Row';
import { IconButton } from './IconButton';
import { TextField, type TextFieldProps } from './TextField';
import type { TextInputHandle } from './TextInput';

type AddFieldProps = Omit<TextFieldProps, 'ref'> & {
  value: string;
  /** Called for the plus button, and for the keyboard's return key. */
  onAdd: () => void;
  addLabel: string;
};

/** A field that adds an item to a list. `useAddItemField` manages its state. */
export function AddItemField({ onAdd, addLabel, ...field }: AddFieldProps) {
  // Spaces alone count as empty: "  " mutes and disables the plus, while " milk" enables it. The
  // return key doesn't depend on this, so `onAdd` can also be called with a blank text.
  const isEmpty = !field.value.trim();
  const input = useRef<TextInputHandle>(null);
  return (
    <Row gap={8}>
      <TextField
        returnKeyType="done"
        submitBehavior="submit"
        {...field}
        ref={input}
        onSubmitEditing={onAdd}
        containerStyle={styles.fill}
      />
      <IconButton
        usesTypedText="keeps focus"
        icon={Plus}
        label={addLabel}
        size={48}
        fill={isEmpty ? 'muted' : 'primary'}
        color={isEmpty ? 'mutedForeground' : 'primaryForeground'}
        disabled={isEmpty || field.readOnly}
        disabledOpacity={1}
        onPress={() => {
          onAdd();
          // Comes after `onAdd`, so that the user can type the next item without tapping the field
          // again.
          moveFocusTo(input.current);
        }}
        style={styles.add}
      />
    </Row>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, add: { borderRadius: 12 } });
