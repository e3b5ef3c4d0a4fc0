import type { Ref } from 'react';
import type { ScrollView } from 'react-native';

/**
 * Returns a ref for the scroll view of a form, which scrolls to the focused field when the keyboard opens. Only iOS
 * needs help with that. On Android, this would undo the system's own scrolling.
 */
export const useFocusInView = (ref?: Ref<ScrollView>) => ref;
