import type { TextInputProps } from 'react-native';

/** Props for a multi-line field in which Enter adds no line, and does the same as in a single-line field. */
export const enterAddsNoLine: TextInputProps = { submitBehavior: 'blurAndSubmit' };
