import type { TextInputProps } from 'react-native';

/**
 * Props for a field with source code, in which Tab indents. Phones need none: their keyboards have no Tab
 * key, or insert a tab by themselves.
 */
export const tabIndents: TextInputProps = {};
