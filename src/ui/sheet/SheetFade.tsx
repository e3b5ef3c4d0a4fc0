import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { SHEET_ENTER_BACKDROP_MS } from './motion';

/** Fades in when it is mounted. `MotionView` would start one frame late on phones, and the whole modal would flash. */
export function SheetFade({ children }: PropsWithChildren) {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const fade = { toValue: 1, duration: SHEET_ENTER_BACKDROP_MS, useNativeDriver: hasNativeDriver };
    Animated.timing(opacity, fade).start();
  }, [opacity]);

  return <Animated.View style={[StyleSheet.absoluteFill, { opacity }]}>{children}</Animated.View>;
}
