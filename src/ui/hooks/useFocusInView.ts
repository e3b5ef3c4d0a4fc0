import type { Ref } from 'react';
import type { ScrollView } from 'react-native';

/**
 * Returns a ref for a form's scroll view. On iOS, it scrolls to the focused field when the keyboard opens. On Android,
 * that would undo the system's own scrolling.
 */
export const useFocusInView = (ref?: Ref<ScrollView>) => ref;
