import type { ViewProps } from 'react-native';

/**
 * Props for a view that takes the keyboard focus if nothing has it when the view appears or `content` changes. Phones
 * find the next control by themselves.
 */
export const useKeepFocusInside = (_content?: unknown): ViewProps => ({});
