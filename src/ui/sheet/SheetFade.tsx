import { type PropsWithChildren, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { SHEET_ENTER_BACKDROP_MS } from './motion';

/** A layer over its parent that fades in once, when it is first shown. */
export function SheetFade({ children }: PropsWithChildren) {
  const opacity = useSharedValue(0);
  useEffect(() => {
    opacity.set(withTiming(1, { duration: SHEET_ENTER_BACKDROP_MS, reduceMotion: ReduceMotion.Never }));
  }, [opacity]);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  return <Animated.View style={[StyleSheet.absoluteFill, style]}>{children}</Animated.View>;
}
