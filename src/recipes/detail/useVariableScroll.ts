import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { ScrollView, View } from 'react-native';
import { useIsKeyboardOpen } from '@/ui/hooks/useIsKeyboardOpen';

const MARGIN = 24;
const FLASH = { delayMs: 120, durationMs: 800 };

/**
 * Scrolls to a recipe's variable that gets the focus, and again when the keyboard opens. If the user presses "Run"
 * while a required one is empty, scrolls to that one and makes it flash.
 */
export function useVariableScroll() {
  const scrollRef = useRef<ScrollView>(null);
  const contentRef = useRef<View>(null);
  const variableViews = useRef(new Map<string, View | null>());
  const focusedKey = useRef<string | null>(null);
  // An object, so another press on "Run" makes the same variable flash again.
  const [missing, setMissing] = useState<{ key: string } | null>(null);
  const [flashKey, setFlashKey] = useState<string | null>(null);
  const isKeyboardUp = useIsKeyboardOpen();

  // Measures at each call, because browsers don't report when a view has merely moved.
  function scrollTo(key: string | null) {
    if (!key || !contentRef.current) return;
    variableViews.current.get(key)?.measureLayout(contentRef.current, (_left, top) => {
      scrollRef.current?.scrollTo({ y: Math.max(0, top - MARGIN), animated: true });
    });
  }

  const scrollToFocused = useEffectEvent(() => scrollTo(focusedKey.current));
  useEffect(() => {
    if (isKeyboardUp) scrollToFocused();
  }, [isKeyboardUp]);

  useEffect(() => {
    if (!missing) return;
    const timers = [
      setTimeout(() => setFlashKey(missing.key), FLASH.delayMs),
      setTimeout(() => setFlashKey(null), FLASH.delayMs + FLASH.durationMs),
    ];
    return () => timers.forEach(clearTimeout);
  }, [missing]);

  return {
    scrollRef,
    contentRef,
    isKeyboardUp,
    flashKey,
    hasAttemptedSubmit: missing !== null,
    noteVariableView: (key: string, block: View | null) => void variableViews.current.set(key, block),
    onVariableFocus(key: string) {
      focusedKey.current = key;
      scrollTo(key);
    },
    showMissing(key: string) {
      setMissing({ key });
      scrollTo(key);
    },
  };
}
