import type { TextInput } from 'react-native';

/**
 * Call this before the app replaces the text of a field by `newText`, and the returned function once that is rendered:
 * the cursor stays where the user has placed it, or at the end.
 */
export type HoldCursor = (field: TextInput | null, newText: string) => () => void;
