import { StyleSheet, TextInput } from 'react-native';
import type { SelectableFieldProps } from './SelectableField.types';

/** On iOS, people can select any part of the text in an input field, but ordinary text only as a whole. */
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
