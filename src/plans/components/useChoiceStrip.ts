import { useRef } from 'react';
import type { LayoutChangeEvent, ScrollView } from 'react-native';

/** How much of the choice before the chosen one shows: so the strip is seen to go on. */
const LEAD = 40;

/** For a strip of choices that scrolls sideways: it opens at the one that is chosen. */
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
