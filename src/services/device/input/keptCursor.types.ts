import type { Ref } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

/** Keeps the cursor where it was when the app changes the text, and finds and shows lines. */
export type KeptCursor = {
  /** Props for a field whose text may also change without the user typing. */
  props: Pick<TextInputProps, 'onChange' | 'onSelectionChange'> & { ref: Ref<TextInput> };
  /**
   * Returns the line that the user is reading, such as 3.5 for the middle of a long line 3. Undefined if the
   * user hasn't moved the cursor yet.
   */
  findLine: () => number | undefined;
  /**
   * Scrolls to the line and moves the cursor there: otherwise the next focus would scroll back to the old
   * cursor.
   */
  showLine: (line: number) => void;
};
