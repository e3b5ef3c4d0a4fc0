import type { RefObject } from 'react';
import type { ViewProps } from 'react-native';

/**
 * Props for a view around a control that comes and goes: if it takes the keyboard's focus with it, the heir gets
 * that. A phone finds the next control by itself.
 */
export const useFocusHeir = (_heir: RefObject<{ focus: () => void } | null>): ViewProps => ({});
