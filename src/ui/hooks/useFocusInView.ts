import type { Ref } from 'react';
import type { ScrollView } from 'react-native';

/**
 * The ref of a form's scroll view that ends where the keyboard begins. Only iOS leaves the focused field below the edge
 * then. Android tells of its keyboard while that still comes: a scroll that began there would undo the system's own.
 */
export const useFocusInView = (ref?: Ref<ScrollView>) => ref;
