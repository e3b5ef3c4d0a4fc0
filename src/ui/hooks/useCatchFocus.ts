import type { ViewProps } from 'react-native';

/**
 * Props for a view whose content is exchanged whenever `content` changes: it takes the keyboard's focus if
 * that has gone with the old content. A phone finds the next control by itself.
 */
export const useCatchFocus = (_content?: unknown): ViewProps => ({});
