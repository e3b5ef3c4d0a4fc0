/*
 * Runs the overlay's entrance and exit animations and tells its modal when it may close. Hiding is
 * a two-step matter: `visible` turns false first, and `hasLeft` turns true only when the exit has
 * run to its end.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

const LIVE_OVERLAY_DISMISS_MS = 380;

const move = (value: Animated.Value, toValue: number, duration: number, easing = Easing.out(Easing.quad)) =>
  Animated.timing(value, { toValue, duration, easing, useNativeDriver: hasNativeDriver });

/** Slides the overlay in and out. Its window stays open until the exit animation has finished. */
export function useLiveOverlayDismiss(visible: boolean) {
  const reduceMotion = useReduceMotion();
  const [translateY] = useState(() => new Animated.Value(0));
  const [opacity] = useState(() => new Animated.Value(0));
  // Starts as true for a hidden overlay, so that no window opens just to play an exit.
  const [hasLeft, setHasLeft] = useState(!visible);
  if (visible && hasLeft) setHasLeft(false);

  useEffect(() => {
    if (visible) {
      translateY.setValue(reduceMotion ? 0 : 56);
      opacity.setValue(reduceMotion ? 1 : 0);
    }
    // With reduced motion the values have already been set to their final state, and `isLeaving`
    // is false, so the window closes at once.
    if (reduceMotion) return;
    const motion = Animated.parallel(
      visible
        ? [move(translateY, 0, 340, Easing.out(Easing.cubic)), move(opacity, 1, 260)]
        : [
            move(translateY, 160, LIVE_OVERLAY_DISMISS_MS, Easing.bezier(0.32, 0.72, 0, 1)),
            move(opacity, 0, 280),
          ],
    );
    // `finished` is false when the cleanup stops the motion, so an overlay that is shown again
    // halfway through its exit isn't marked as gone.
    motion.start(({ finished }) => finished && !visible && setHasLeft(true));
    return () => motion.stop();
  }, [visible, reduceMotion, translateY, opacity]);

  const isLeaving = !visible && !hasLeft && !reduceMotion;
  return {
    modalVisible: visible || isLeaving,
    contentStyle: { opacity, transform: [{ translateY }] },
  };
}
