import type { TextInputProps } from 'react-native';

/** For a field in which source is written. Phones have no key for it, or write a tab by themselves. */
export const tabIndents: TextInputProps = {};
