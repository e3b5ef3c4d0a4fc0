/*
 * Draws the field as ordinary selectable text, with `label` as its accessibility hint instead of
 * its label.
 */
import { UnthemedText } from '@/ui/controls/UnthemedText';
import type { SelectableFieldProps } from './SelectableField.types';

export const SelectableField = ({ label, style, children }: SelectableFieldProps) => (
  <UnthemedText selectable accessibilityHint={label} style={style}>
    {children}
  </UnthemedText>
);
