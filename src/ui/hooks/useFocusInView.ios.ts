import { type Ref, useEffect, useImperativeHandle, useRef } from 'react';
import type { ScrollView } from 'react-native';
import { focusedInput } from '../controls/TextInput';
import { useKeyboardUp } from './useKeyboardUp';

const MARGIN = 24;

/** When the scroll view shrinks, iOS leaves the focused field below the edge. */
export function useFocusInView(outerRef?: Ref<ScrollView>) {
  const ref = useRef<ScrollView>(null);
  useImperativeHandle(outerRef, () => ref.current as ScrollView, []);
  const isKeyboardUp = useKeyboardUp();

  useEffect(() => {
    if (!isKeyboardUp) return;
    const scroller = ref.current?.getNativeScrollRef();
    const field = focusedInput();
    // It may stand elsewhere, as in a sheet.
    if (!field || !scroller?.contains(field)) return;
    const room = scroller.getBoundingClientRect();
    const place = field.getBoundingClientRect();
    // Of a field that is taller than the room, its beginning.
    const hidden = Math.min(place.top - MARGIN - room.top, place.bottom + MARGIN - room.bottom);
    if (hidden > 0) ref.current?.scrollTo({ y: scroller.scrollTop + hidden, animated: true });
  }, [isKeyboardUp]);

  return ref;
}
