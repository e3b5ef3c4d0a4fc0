import type { Ref } from 'react';
import type { ScrollView } from 'react-native';

/**
 * Returns a ref for the scroll view of a form. The scroll view ends where the keyboard begins, but only iOS then leaves
 * the focused field below its edge. Android reports its keyboard while it is still opening, and scrolling at that
 * moment would undo the system's own scrolling.
 */
export const useFocusInView = (ref?: Ref<ScrollView>) => ref;
