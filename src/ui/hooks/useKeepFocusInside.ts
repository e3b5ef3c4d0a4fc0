import type { ViewProps } from 'react-native';

/**
 * Props for a view that takes the keyboard focus if it disappears with the old `content`. Phones find the next control
 * by themselves.
 */
export const useKeepFocusInside = (_content?: unknown): ViewProps => ({});
