import type { TextInputProps } from 'react-native';

/**
 * Props for a field with source code, in which Tab indents. Phones' keyboards have no Tab key, or insert a tab by
 * themselves.
 */
export const tabIndents: TextInputProps = {};
