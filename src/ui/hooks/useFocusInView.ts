import { type RefObject, useEffect, useRef } from 'react';
import type { ScrollView, ScrollViewProps, View } from 'react-native';
import { focusedInput } from '../controls/TextInput';
import { useKeyboardUp } from './useKeyboardUp';

const MARGIN = 24;

/**
 * Props for a form's scroll view that ends where the keyboard begins. When it shrinks, Android keeps
 * the focused field in view, but iOS leaves it below the edge.
 */
export function useFocusInView() {
  const ref = useRef<ScrollView>(null);
  const content = useRef<View>(null);
  const shown = useRef({ top: 0, height: 0 });
  const isKeyboardUp = useKeyboardUp();

  useEffect(() => {
    if (!isKeyboardUp || !content.current) return;
    function reveal(_left: number, top: number, _width: number, height: number) {
      // Of a field that is taller than the room, its beginning.
      const y = Math.min(top - MARGIN, top + height + MARGIN - shown.current.height);
      if (y > shown.current.top) ref.current?.scrollTo({ y, animated: true });
    }
    // It fails for a field that stands elsewhere, as in a sheet.
    focusedInput()?.measureLayout(content.current, reveal, () => {});
  }, [isKeyboardUp]);

  const watch: ScrollViewProps = {
    innerViewRef: content as RefObject<View>,
    scrollEventThrottle: 16,
    onScroll({ nativeEvent }) {
      shown.current.top = nativeEvent.contentOffset.y;
    },
    onLayout({ nativeEvent }) {
      shown.current.height = nativeEvent.layout.height;
    },
  };
  return { ref, ...watch };
}
