import type { Ref } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

/** Props for a field whose text also changes from outside. A phone's keeps the cursor in its place by itself. */
export const useKeptCursor = (
  _value = '',
): Pick<TextInputProps, 'onChange' | 'onSelectionChange'> & { ref?: Ref<TextInput> } => ({});
