import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';
import type { Holding } from './heldPlace.types';

/** On phones the scroll view does it: `maintainVisibleContentPosition`. */
export const useHeldPlace = (_scroller: RefObject<ScrollView | null>, _holding?: Holding) => {};
