import type { Ref } from 'react';
import type { TextInput, TextInputProps } from 'react-native';

/** Keeps the cursor where it was when the app changes the text, and finds and shows lines. */
export type KeptCursor = {
  /** Props for a field whose text may also be changed by the app. */
  props: Pick<TextInputProps, 'onChange' | 'onSelectionChange'> & { ref: Ref<TextInput> };
  /**
   * Returns the line that the user is reading, such as 3.5 for the middle of a long line 3. Undefined if the cursor
   * hasn't been moved yet.
   */
  findLine: () => number | undefined;
  /** Scrolls to the line and moves the cursor there, or the next focus would scroll back. */
  showLine: (line: number) => void;
};
