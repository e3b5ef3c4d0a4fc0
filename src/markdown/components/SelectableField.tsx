/*
 * Draws its children as text the user can select, with the label as accessibility hint.
 */
import { Text } from 'react-native';
import type { SelectableFieldProps } from './SelectableField.types';

export const SelectableField = ({ label, style, children }: SelectableFieldProps) => (
  <Text selectable accessibilityHint={label} style={style}>
    {children}
  </Text>
);
