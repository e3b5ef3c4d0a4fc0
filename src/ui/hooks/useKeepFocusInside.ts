import type { ViewProps } from 'react-native';

/**
 * Props for a view whose content is replaced when `content` changes. If the keyboard focus disappears with the old
 * content, the view takes it. Phones find the next control by themselves.
 */
export const useKeepFocusInside = (_content?: unknown): ViewProps => ({});
