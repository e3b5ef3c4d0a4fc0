import { type Ref, useRef } from 'react';
import { ScrollView, type ScrollViewProps } from 'react-native';
import { noSwipeBack } from '@/services/device/input/sideSwipe';
import { useReadingDirection } from './hooks/useReadingDirection';
import { mouseDragProps } from './mouseDrag';

type Props = Omit<ScrollViewProps, 'horizontal'> & {
  /** For callers that scroll the row themselves. `startsAtEnd` has no effect then. */
  ref?: Ref<ScrollView>;
  /** The padding at both ends, which scrolls with the row. */
  inset?: number;
  startsAtEnd?: boolean;
};

export function SideScroll({
  inset = 0,
  startsAtEnd = false,
  style,
  contentContainerStyle,
  ...scrollView
}: Props) {
  const scroller = useRef<ScrollView>(null);
  const { row } = useReadingDirection();
  // A reversed row begins at its right end.
  const scrollsToRightEnd = startsAtEnd !== (row.flexDirection === 'row-reverse');
  return (
    <ScrollView
      ref={scroller}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onContentSizeChange={() => scrollsToRightEnd && scroller.current?.scrollToEnd({ animated: false })}
      {...mouseDragProps}
      {...scrollView}
      style={[{ marginHorizontal: -inset, flexGrow: 0, flexShrink: 0 }, noSwipeBack, style]}
      contentContainerStyle={[row, { flexGrow: 1, paddingHorizontal: inset }, contentContainerStyle]}
    />
  );
}
