import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';
import type { Holding } from './heldPlace.types';

/** Does nothing on phones, where the scroll view does this with `maintainVisibleContentPosition`. */
export const useHeldPlace = (_scroller: RefObject<ScrollView | null>, _holding?: Holding) => {};
