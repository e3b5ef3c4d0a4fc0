import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet } from 'react-native';
import { Row } from '../Row';
import { IconButton } from './IconButton';
import { TextField, type TextFieldProps } from './TextField';

type AddFieldProps = TextFieldProps & {
  value: string;
  /** Called for the plus button, and for the keyboard's return key. */
  onAdd: () => void;
  addLabel: string;
};

/** A field that adds an item to a list. `useAddItemField` manages its state. */
export function AddItemField({ onAdd, addLabel, ...field }: AddFieldProps) {
  const isEmpty = !field.value.trim();
  return (
    <Row gap={8}>
      <TextField
        returnKeyType="done"
        submitBehavior="submit"
        {...field}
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
        onPress={onAdd}
        style={styles.add}
      />
    </Row>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, add: { borderRadius: 12 } });
