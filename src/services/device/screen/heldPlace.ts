import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';

/** On phones the scroll view does it: `maintainVisibleContentPosition`. */
export const useHeldPlace = (_scroller: RefObject<ScrollView | null>) => {};
