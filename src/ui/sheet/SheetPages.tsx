import { type PropsWithChildren, useEffect, useRef, useState } from 'react';
import { Animated, type LayoutChangeEvent, StyleSheet } from 'react-native';
import { defineMotion, MotionView } from '../motion/MotionView';
import { useReduceMotion } from '../motion/useReduceMotion';

const TURN_MS = 220;

/**
 * The content of a sheet whose pages differ in height. It grows or shrinks to `height`, as far as there is space, and
 * without `height` to that of its first page. The sheet's frame must have `holdsHeight` set to false.
 */
export function SheetPages({ height, children }: PropsWithChildren<{ height?: number }>) {
  const isCalm = useReduceMotion();
  const [shown] = useState(() => new Animated.Value(0));
  const naturalHeight = useRef(0);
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

/** Fades in when it is mounted, so give each page its own `key`. */
export const SheetPage = ({ children }: PropsWithChildren) => (
  <MotionView motion={useReduceMotion() ? null : fadeIn} style={styles.page}>
    {children}
  </MotionView>
);

const styles = StyleSheet.create({
  pages: { flexShrink: 1, overflow: 'hidden' },
  page: { flexGrow: 1, flexShrink: 1 },
});
