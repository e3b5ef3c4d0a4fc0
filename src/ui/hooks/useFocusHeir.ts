import type { RefObject } from 'react';
import type { ViewProps } from 'react-native';

/**
 * For a component that may disappear: props for a view around its controls. If the keyboard focus is inside then,
 * `heir` gets it. Phones find the next control by themselves.
 */
export const useFocusHeir = (_heir: RefObject<{ focus: () => void } | null>): ViewProps => ({});
