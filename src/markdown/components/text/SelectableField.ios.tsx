import { StyleSheet, TextInput } from 'react-native';
import type { SelectableFieldProps } from './SelectableField.types';

/** On iOS, users can only select ordinary text as a whole. In an input field, they can select any part. */
export const SelectableField = ({ label, style, children }: SelectableFieldProps) => (
  <TextInput
    multiline
    editable={false}
    scrollEnabled={false}
    accessibilityLabel={label}
    style={[styles.field, style]}
  >
    {children}
  </TextInput>
);

const styles = StyleSheet.create({
  field: { padding: 0, paddingTop: 0, margin: 0, textAlignVertical: 'top' },
});
