import { type PropsWithChildren, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

/** Times are in milliseconds. Each pair has the values at rest and at the peak. */
type Beat = {
  /** The delay before the first beat. */
  offset?: number;
  /** The delay before each beat. */
  wait?: number;
  up: number;
  down?: number;
  opacity?: [number, number];
  scale?: [number, number];
  /** In points. */
  rise?: number;
  easeUp?: (progress: number) => number;
  easeDown?: (progress: number) => number;
};

const swell = { up: 300, opacity: [0.3, 1], scale: [0.8, 1.2] } satisfies Beat;
const hop = {
  up: 300,
  wait: 320,
  rise: 8,
  opacity: [0.7, 0.7],
  easeUp: Easing.out(Easing.quad),
  easeDown: Easing.in(Easing.quad),
} satisfies Beat;

export const beats = {
  slow: { up: 900, opacity: [1, 0.5] },
  steady: { up: 700, opacity: [1, 0.3] },
  // For three dots. Those that swell have cycles of 600, 750 and 900 ms.
  swelling: [swell, { ...swell, wait: 150 }, { ...swell, wait: 300 }],
  hopping: [hop, { ...hop, offset: 120 }, { ...hop, offset: 240 }],
} satisfies Record<string, Beat | Beat[]>;

const easeInOut = Easing.inOut(Easing.ease);
const UNCHANGED: [number, number] = [1, 1];

type PulseProps = PropsWithChildren<{ beat: Beat; style?: StyleProp<ViewStyle> }>;

/** For example, the dots while something is loading. */
export function Pulse({ beat, style, children }: PulseProps) {
  const beatProgress = useSharedValue(0);
  useEffect(() => {
    const { offset = 0, wait = 0, up, down = up, easeUp = easeInOut, easeDown = easeInOut } = beat;
    const oneBeat = withSequence(
      withDelay(wait, withTiming(1, { duration: up, easing: easeUp })),
      withTiming(0, { duration: down, easing: easeDown }),
    );
    beatProgress.set(withDelay(offset, withRepeat(oneBeat, -1)));
    return () => cancelAnimation(beatProgress);
  }, [beat, beatProgress]);

  const { opacity = UNCHANGED, scale = UNCHANGED, rise = 0 } = beat;
  const moving = useAnimatedStyle(() => ({
    opacity: interpolate(beatProgress.get(), [0, 1], opacity),
    transform: [
      { translateY: -rise * beatProgress.get() },
      { scale: interpolate(beatProgress.get(), [0, 1], scale) },
    ],
  }));
  return <Animated.View style={[style, moving]}>{children}</Animated.View>;
}
