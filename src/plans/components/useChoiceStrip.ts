import { useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

/** How much of the previous option stays visible, to show that the strip can be scrolled. */
const LEAD = 40;

/** Scrolls a horizontal strip of options to the chosen one when the strip is first shown. */
export function useChoiceStrip() {
  const strip = useRef<ScrollView>(null);
  const hasOpened = useRef(false);

  function onChosenLayout({ nativeEvent }: LayoutChangeEvent) {
    if (!hasOpened.current)
      strip.current?.scrollTo({ x: Math.max(0, nativeEvent.layout.x - LEAD), animated: false });
    hasOpened.current = true;
  }
  return [strip, onChosenLayout] as const;
}
