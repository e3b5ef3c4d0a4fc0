import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import type { ScrollView } from 'react-native';
import { focusedInput } from '../controls/TextInput';
import { useIsKeyboardOpen } from './useIsKeyboardOpen';

const MARGIN = 24;

/**
 * Scrolls to the focused field when the keyboard opens: the scroll view gets shorter, and iOS leaves the field below
 * its edge.
 */
export function useFocusInView(outerRef?: Ref<ScrollView>) {
  const ref = useRef<ScrollView>(null);
  useImperativeHandle(outerRef, () => ref.current as ScrollView, []);
  const isKeyboardUp = useIsKeyboardOpen();

  useEffect(() => {
    if (!isKeyboardUp) return;
    const scroller = ref.current?.getNativeScrollRef();
    const field = focusedInput();
    // The focused field may be elsewhere, such as in a sheet.
    if (!field || !scroller?.contains(field)) return;
    const visibleArea = scroller.getBoundingClientRect();
    const fieldArea = field.getBoundingClientRect();
    // Shows the beginning of a field that is taller than the scroll view.
    const scrollDistance = Math.min(
      fieldArea.top - MARGIN - visibleArea.top,
      fieldArea.bottom + MARGIN - visibleArea.bottom,
    );
    if (scrollDistance > 0) ref.current?.scrollTo({ y: scroller.scrollTop + scrollDistance, animated: true });
  }, [isKeyboardUp]);

  return ref;
}
