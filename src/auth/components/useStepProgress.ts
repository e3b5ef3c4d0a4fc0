import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';

const STEP_MS = 220;

/**
 * Animates the change between the steps of the login screen: `progress` moves to `step`, and `reachedStep` becomes
 * `step` at the end.
 */
export function useStepProgress(step: number, isAnimated: boolean) {
  const [progress] = useState(() => new Animated.Value(step));
  const [reachedStep, setReachedStep] = useState(step);

  useEffect(() => {
    const motion = Animated.timing(progress, {
      toValue: step,
      duration: isAnimated ? STEP_MS : 0,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: hasNativeDriver,
    });
    motion.start(({ finished }) => finished && setReachedStep(step));
    return () => motion.stop();
  }, [progress, step, isAnimated]);

  return { progress, reachedStep };
}
