import type { TextInput } from 'react-native';

/**
 * Fits the height of a multi-line field to its text. Call it after each change. On phones the field does this
 * by itself.
 */
export function fitToText(_field: TextInput) {}
