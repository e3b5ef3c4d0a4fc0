import type { RefObject } from 'react';
import type { ViewProps } from 'react-native';

/**
 * Props for a view around a control that may disappear. If it has the keyboard focus then, `heir` gets it. Phones find
 * the next control by themselves.
 */
export const useFocusHeir = (_heir: RefObject<{ focus: () => void } | null>): ViewProps => ({});
