import { type PropsWithChildren, useEffect, useRef, useState } from 'react';
import { Animated, type LayoutChangeEvent, StyleSheet } from 'react-native';
import { defineMotion, MotionView } from '../motion/MotionView';
import { useReduceMotion } from '../motion/useReduceMotion';

const TURN_MS = 220;

/**
 * The content of a sheet with pages of different heights, animated from one height to the next. `height` is that of the
 * current page, as far as there is space. Without it, the first page is shown in its natural height. The `SheetFrame`
 * around it must have `holdsHeight` set to false.
 */
export function SheetPages({ height, children }: PropsWithChildren<{ height?: number }>) {
  const isCalm = useReduceMotion();
  const [shown] = useState(() => new Animated.Value(0));
  const naturalHeight = useRef(0);
  // Whether the height is set here. Otherwise, the first page has its natural height.
  const [isSized, setSized] = useState(false);
  if (height !== undefined && !isSized) setSized(true);

  useEffect(() => {
    if (!isSized) return;
    const toValue = height ?? naturalHeight.current;
    const turn = Animated.timing(shown, { toValue, duration: isCalm ? 0 : TURN_MS, useNativeDriver: false });
    turn.start(({ finished }) => finished && height === undefined && setSized(false));
    return turn.stop;
  }, [height, isSized, isCalm, shown]);

  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (isSized) return;
    naturalHeight.current = layout.height;
    shown.setValue(layout.height);
  };

  return (
    <Animated.View onLayout={measure} style={[styles.pages, { height: isSized ? shown : 'auto' }]}>
      {children}
    </Animated.View>
  );
}

const fadeIn = defineMotion({
  frames: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: `${TURN_MS}ms`,
});

/** One page. Fades in when it is mounted, so give each page its own `key`. */
export const SheetPage = ({ children }: PropsWithChildren) => (
  <MotionView motion={useReduceMotion() ? null : fadeIn} style={styles.page}>
    {children}
  </MotionView>
);

const styles = StyleSheet.create({
  pages: { flexShrink: 1, overflow: 'hidden' },
  page: { flexGrow: 1, flexShrink: 1 },
});
