import type { TextInputProps } from 'react-native';

/**
 * Props for a multi-line field that looks like a single-line one: Enter adds no line, and does what it does
 * there.
 */
export const enterAddsNoLine: TextInputProps = { submitBehavior: 'blurAndSubmit' };
