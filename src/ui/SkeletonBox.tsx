import { useEffect, useId, useState } from 'react';
import { type DimensionValue, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Defs, LinearGradient, Rect, Stop } from 'react-native-svg';
import { useTheme } from '@/theme/ThemeProvider';
import { useReduceMotion } from './motion/useReduceMotion';

type SkeletonBoxProps = {
  width?: DimensionValue;
  height?: number;
  borderRadius?: number;
  variant?: 'shimmer' | 'pulse';
  style?: StyleProp<ViewStyle>;
};

// The calm form of a skeleton pulses, so the toolkit must not stop it when the system asks for less motion.
const reduceMotion = ReduceMotion.Never;
const SWEEP = { duration: 1400, easing: Easing.inOut(Easing.ease), reduceMotion };
const PULSE = { duration: 800, easing: Easing.inOut(Easing.ease), reduceMotion };

/** Stands where content is still loading. */
export function SkeletonBox(props: SkeletonBoxProps) {
  const { width = '100%', height = 16, borderRadius = 8, variant = 'shimmer', style } = props;
  const { colors } = useTheme();
  const isCalm = useReduceMotion();
  const box = [styles.box, { width, height, borderRadius, backgroundColor: colors.muted }, style];
  return variant === 'shimmer' && !isCalm ? <ShimmeringBox style={box} /> : <PulsingBox style={box} />;
}

type BoxProps = { style: StyleProp<ViewStyle> };

function PulsingBox({ style }: BoxProps) {
  const opacity = useSharedValue(0.3);
  useEffect(() => {
    opacity.set(withRepeat(withTiming(0.7, PULSE), -1, true, undefined, reduceMotion));
    return () => cancelAnimation(opacity);
  }, [opacity]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  return <Animated.View style={[style, pulse]} />;
}

function ShimmeringBox({ style }: BoxProps) {
  const { colorMode } = useTheme();
  const highlight = colorMode === 'dark' ? 0.08 : 0.55;
  const gradient = useId();
  const [width, setWidth] = useState(0);
  const progress = useSharedValue(-1);

  useEffect(() => {
    if (width === 0) return;
    progress.set(-1);
    progress.set(withRepeat(withTiming(1, SWEEP), -1, false, undefined, reduceMotion));
    return () => cancelAnimation(progress);
  }, [progress, width]);
  const sweep = useAnimatedStyle(() => ({ transform: [{ translateX: progress.get() * width }] }));

  return (
    <View style={style} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {width > 0 ? (
        <Animated.View style={[StyleSheet.absoluteFill, sweep]}>
          <Svg width="100%" height="100%">
            <Defs>
              <LinearGradient id={gradient}>
                <Stop offset="0" stopColor="#fff" stopOpacity={0} />
                <Stop offset="0.5" stopColor="#fff" stopOpacity={highlight} />
                <Stop offset="1" stopColor="#fff" stopOpacity={0} />
              </LinearGradient>
            </Defs>
            <Rect width="100%" height="100%" fill={`url(#${gradient})`} />
          </Svg>
        </Animated.View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
