import { StyleSheet } from 'react-native';
import { useKeptCursor } from '@/services/device/input/keptCursor';
import { TextInput, type TextInputProps } from '@/ui/controls/TextInput';

/** A whole document as plain text. It fills its parent and scrolls by itself, so that it follows the cursor. */
export const SourceField = ({ style, ...input }: TextInputProps) => (
  <TextInput
    multiline
    ringless
    weight="mono"
    autoCorrect={false}
    {...useKeptCursor(input.value)}
    {...input}
    style={[styles.field, style]}
  />
);

const styles = StyleSheet.create({ field: { flex: 1, textAlignVertical: 'top' } });
