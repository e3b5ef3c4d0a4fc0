import Plus from 'lucide-react-native/icons/plus';
import { StyleSheet } from 'react-native';
import { Row } from '../Row';
import { IconButton } from './IconButton';
import { TextField, type TextFieldProps } from './TextField';

type AddFieldProps = TextFieldProps & {
  value: string;
  /** By the plus, or by the keyboard's return key. */
  onAdd: () => void;
  /** What screen readers call the plus. */
  addLabel: string;
};

/** A line to add to a list, whose state `useListEntry` holds. */
export function AddField({ onAdd, addLabel, ...field }: AddFieldProps) {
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
        takesText="goes on"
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
