import { type PropsWithChildren, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIosUiCopy } from '@/i18n/uiText';
import { AppStatusBar } from '@/ui/AppStatusBar';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { shellTexts } from '../shellTexts.copy';
import { EXIT_MS, EXIT_OFFSET, remainingSplashDelay } from './splashTiming';

type Props = PropsWithChildren<{ isReady: boolean; onReady: () => void }>;

/**
 * `public/index.html` contains the splash screen, which appears before any code has loaded. This component translates
 * it, and removes it when the app is ready.
 */
export function AnimatedSplashScreen({ children, isReady, onReady }: Props) {
  const [isVisible, setVisible] = useState(true);
  const reduceMotion = useReduceMotion();
  const tagline = useIosUiCopy(shellTexts)('All your AI work in one place');

  const leave = useEffectEvent(() => {
    // The page's styles hide the splash screen with `:has`, which old browsers don't support.
    document.getElementById('splash')?.remove();
    setVisible(false);
    onReady();
  });

  useEffect(() => {
    document.querySelector('#splash .tagline')?.replaceChildren(tagline);
  }, [tagline]);

  useEffect(() => {
    if (!isVisible || !isReady) return;
    const [firstPaint] = performance.getEntriesByType('paint');
    const start = firstPaint?.startTime ?? performance.now();
    // Without reduced motion, the splash screen has a minimum time.
    const wait = remainingSplashDelay(start, performance.now(), reduceMotion ? 0 : undefined);

    let exit: Animation | undefined;
    const timer = setTimeout(() => {
      exit = document.getElementById('splash')?.animate(
        { opacity: [1, 0], translate: ['0 0', `0 ${EXIT_OFFSET}px`] },
        {
          duration: reduceMotion ? 0 : EXIT_MS,
          easing: 'cubic-bezier(0.32, 0, 0.67, 0)',
          fill: 'forwards',
        },
      );
      if (exit) exit.onfinish = leave;
      else leave();
    }, wait);
    return () => {
      clearTimeout(timer);
      exit?.cancel();
    };
  }, [isVisible, isReady, reduceMotion]);

  return (
    // The page shows its splash screen while an element with this id exists.
    <View
      id={isVisible ? 'under-splash' : undefined}
      style={isVisible ? styles.covered : styles.fill}
      aria-hidden={isVisible}
    >
      {children}
      {isVisible && <AppStatusBar style="light" />}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, covered: { flex: 1, pointerEvents: 'none' } });
