import { type PropsWithChildren, useEffect, useRef, useState } from 'react';
import { Animated, type LayoutChangeEvent, StyleSheet } from 'react-native';
import { defineMotion, MotionView } from '../motion/MotionView';
import { useReduceMotion } from '../motion/useReduceMotion';

const TURN_MS = 220;

/**
 * The content of a sheet whose pages have different heights. Pass the `height` of each page but the first, which is as
 * high as its content. Set `managesHeight` of the `SheetFrame` to false.
 */
export function SheetPages({ height, children }: PropsWithChildren<{ height?: number }>) {
  const reduceMotion = useReduceMotion();
  const [shownHeight] = useState(() => new Animated.Value(0));
  const naturalHeight = useRef(0);
  // True from the first `height` until the animation back to the first page has ended.
  const [hasFixedHeight, setHasFixedHeight] = useState(false);
  if (height !== undefined && !hasFixedHeight) setHasFixedHeight(true);

  useEffect(() => {
    if (!hasFixedHeight) return;
    const toValue = height ?? naturalHeight.current;
    const animation = Animated.timing(shownHeight, {
      toValue,
      duration: reduceMotion ? 0 : TURN_MS,
      useNativeDriver: false,
    });
    animation.start(({ finished }) => finished && height === undefined && setHasFixedHeight(false));
    return animation.stop;
  }, [height, hasFixedHeight, reduceMotion, shownHeight]);

  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (hasFixedHeight) return;
    naturalHeight.current = layout.height;
    shownHeight.setValue(layout.height);
  };

  return (
    <Animated.View
      onLayout={measure}
      style={[styles.pages, { height: hasFixedHeight ? shownHeight : 'auto' }]}
    >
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
