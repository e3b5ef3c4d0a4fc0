import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';
import type { ScrollAnchor } from './scrollAnchor.types';

/** Does nothing on phones, where the scroll view does this with `maintainVisibleContentPosition`. */
export const useScrollAnchor = (_scroller: RefObject<ScrollView | null>, _anchor?: ScrollAnchor) => {};
