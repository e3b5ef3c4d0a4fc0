import type { Ref } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

/** Keeps the cursor where it was when the app changes the text, and finds and shows lines. */
export type KeptCursor = {
  props: Pick<TextInputProps, 'onChange' | 'onSelectionChange'> & { ref: Ref<TextInput> };
  /**
   * Returns the line at the top of the view, such as 3.5 for the middle of a long line 3. On phones, returns the
   * cursor's line, or undefined until the cursor is moved.
   */
  findLine: () => number | undefined;
  /** Also moves the cursor to the line, or the next focus would scroll back. */
  showLine: (line: number) => void;
};
