/*
 * Draws a faint outline with four moving streaks of light and fades it in and out with `isActive`.
 * `isShown` outlasts `isActive`, so the overlay stays rendered until the fade-out has finished.
 * The layout of the outline gives each streak the length of its edge, so streaks appear only after
 * the first measurement, and not at all with reduced motion.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { backgroundGradient } from '@/theme/backgroundGradient';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

const FADE_IN_MS = 200;
const FADE_OUT_MS = 220;
const THICKNESS = 2;

/**
 * Forward means to the right or down. Top runs right, right runs down, bottom runs left and left
 * runs up, so the light circles clockwise.
 */
const EDGES = [
  { side: 'top', isHorizontal: true, isForward: true },
  { side: 'right', isHorizontal: false, isForward: true },
  { side: 'bottom', isHorizontal: true, isForward: false },
  { side: 'left', isHorizontal: false, isForward: false },
];

/** Streaks of light that run around the composer during a dictation. */
export function DictationOverlay({ isActive, radius }: { isActive: boolean; radius: number }) {
  const { colors } = useTheme();
  const reduceMotion = useReduceMotion();
  const [opacity] = useState(() => new Animated.Value(0));
  const [isShown, setShown] = useState(isActive);
  const [size, setSize] = useState<{ width: number; height: number } | null>(null);
  // Set while rendering, so the overlay appears without waiting for an effect. The check of
  // `isShown` prevents an endless loop.
  if (isActive && !isShown) setShown(true);

  useEffect(() => {
    if (!isShown) return;
    const fade = Animated.timing(opacity, {
      toValue: isActive ? 1 : 0,
      duration: isActive ? FADE_IN_MS : FADE_OUT_MS,
      easing: Easing.out(Easing.ease),
      useNativeDriver: hasNativeDriver,
    });
    // A fade that is stopped early reports `finished` as false. So if a dictation starts again
    // during the fade-out, the old fade can't hide the overlay.
    fade.start(({ finished }) => finished && setShown(isActive));
    return fade.stop;
  }, [opacity, isActive, isShown]);

  if (!isShown) return null;
  return (
    <Animated.View
      onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      style={[
        styles.outline,
        { opacity, borderRadius: radius, borderColor: withAlpha(colors.primary, 0.45) },
      ]}
    >
      {size &&
        !reduceMotion &&
        EDGES.map((edge) => (
          <Streak key={edge.side} {...edge} span={edge.isHorizontal ? size.width : size.height} />
        ))}
    </Animated.View>
  );
}

function Streak({ side, isHorizontal, isForward, span }: (typeof EDGES)[number] & { span: number }) {
  const { primary } = useTheme().colors;
  // A streak covers about a third of its edge, but has a minimum length: a width of 360 gives 122,
  // while a height of 100 would give 32 and so gets 68.
  const length = Math.round(isHorizontal ? Math.max(96, 0.34 * span) : Math.max(68, 0.32 * span));
  const at = (offset: number) => ({
    transform: `translate${isHorizontal ? 'X' : 'Y'}(${Math.round(offset)}px)`,
  });
  // Each streak starts and ends just outside its edge, where the outline clips it, so the jump
  // back isn't seen. For a width of 360, the top one moves from -122 to 360.
  const motion = defineMotion({
    frames: { from: at(isForward ? -length : span), to: at(isForward ? span : -length) },
    animationDuration: '1650ms',
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  });
  const clear = withAlpha(primary, 0);

  return (
    <MotionView
      motion={motion}
      style={[
        styles.streak,
        isHorizontal
          ? { left: 0, width: length, height: THICKNESS }
          : { top: 0, width: THICKNESS, height: length },
        { [side]: 0 },
        backgroundGradient(
          `linear-gradient(to ${isHorizontal ? 'right' : 'bottom'}, ${clear}, ${primary}, ${clear})`,
        ),
      ]}
    />
  );
}

const styles = StyleSheet.create({
  outline: { ...StyleSheet.absoluteFill, borderWidth: 1, overflow: 'hidden', pointerEvents: 'none' },
  streak: { position: 'absolute' },
});
