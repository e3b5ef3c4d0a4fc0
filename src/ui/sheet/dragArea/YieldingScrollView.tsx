/*
 * Attaches the given gesture to a scroll view, so that the sheet's drag can run alongside it,
 * without a bounce at its ends.
 */
import { ScrollView } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import type { YieldingScrollViewProps } from './YieldingScrollView.types';

export const YieldingScrollView = ({ gesture, isAtTop: _, ...scrollView }: YieldingScrollViewProps) => (
  <GestureDetector gesture={gesture}>
    <ScrollView {...scrollView} bounces={false} overScrollMode="never" />
  </GestureDetector>
);
