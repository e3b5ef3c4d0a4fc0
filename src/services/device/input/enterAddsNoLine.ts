import type { TextInputProps } from 'react-native';

/** For a field of several lines that looks like one: Enter does no more in it than in that. */
export const enterAddsNoLine: TextInputProps = { submitBehavior: 'blurAndSubmit' };
