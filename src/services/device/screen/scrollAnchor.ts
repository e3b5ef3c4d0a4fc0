import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';
import type { ScrollAnchor } from './scrollAnchor.types';

/** Phones use `maintainVisibleContentPosition` instead. */
export const useScrollAnchor = (_scroller: RefObject<ScrollView | null>, _anchor?: ScrollAnchor) => {};
