import type { TextInput } from 'react-native';

/** Has a field of several lines grow and shrink with its text; call it after each change. A phone's does by itself. */
export function fitToText(_field: TextInput) {}
