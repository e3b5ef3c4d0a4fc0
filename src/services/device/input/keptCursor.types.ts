import type { Ref } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

export type KeptCursor = {
  /** For a field whose text also changes from outside. */
  props: Pick<TextInputProps, 'onChange' | 'onSelectionChange'> & { ref: Ref<TextInput> };
  /** The line at which the field is read. Its fraction leads into a long one; undefined if nobody has moved. */
  findLine: () => number | undefined;
  /** Brings that line up, and the cursor to it: with the focus, the field would go back there. */
  showLine: (line: number) => void;
};
