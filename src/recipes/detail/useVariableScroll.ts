import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';
import { useKeyboardUp } from '@/ui/hooks/useKeyboardUp';

const MARGIN = 24;
const FLASH = { after: 120, lasts: 800 };

/**
 * Scrolls a variable into view when it gets the focus, and again once the keyboard has opened. A required one that is
 * still empty also flashes.
 */
export function useVariableScroll() {
  const scrollRef = useRef<ScrollView>(null);
  const contentRef = useRef<View>(null);
  const blocks = useRef(new Map<string, View | null>());
  const focusedKey = useRef<string | null>(null);
  // An object, so that another press on "Run" makes the same variable flash again.
  const [missed, setMissed] = useState<{ key: string } | null>(null);
  const [flashKey, setFlashKey] = useState<string | null>(null);
  const isKeyboardUp = useKeyboardUp();

  // Measures only now, because a browser doesn't report it when a view has merely moved.
  function scrollTo(key: string | null) {
    if (!key || !contentRef.current) return;
    blocks.current.get(key)?.measureLayout(contentRef.current, (_left, top) => {
      scrollRef.current?.scrollTo({ y: Math.max(0, top - MARGIN), animated: true });
    });
  }

  const scrollToFocused = useEffectEvent(() => scrollTo(focusedKey.current));
  useEffect(() => {
    if (isKeyboardUp) scrollToFocused();
  }, [isKeyboardUp]);

  useEffect(() => {
    if (!missed) return;
    const timers = [
      setTimeout(() => setFlashKey(missed.key), FLASH.after),
      setTimeout(() => setFlashKey(null), FLASH.after + FLASH.lasts),
    ];
    return () => timers.forEach(clearTimeout);
  }, [missed]);

  return {
    scrollRef,
    contentRef,
    isKeyboardUp,
    flashKey,
    hasAttemptedSubmit: missed !== null,
    onBlock: (key: string, block: View | null) => void blocks.current.set(key, block),
    onVariableFocus(key: string) {
      focusedKey.current = key;
      scrollTo(key);
    },
    pointAt(key: string) {
      setMissed({ key });
      scrollTo(key);
    },
  };
}
