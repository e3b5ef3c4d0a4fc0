/*
 * Draws a decorative emblem: the logo on a breathing disc, over a soft glow, with two dashed rings
 * that turn in opposite directions and three rings that spread outwards. The motions are defined
 * once, when the module loads, and the component hands them to its layers. With reduced motion
 * each layer gets null instead, so the same picture stands still.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, RadialGradient, Stop } from 'react-native-svg';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';
import { LogoIcon } from '@/ui/pictures/Logo';

const SIZE = 200;
const SPREAD_MS = 3000;

/** A ring that waits, grows and fades, again and again. With different delays, the three rings drift apart. */
function spreading(delayMs: number) {
  // Converts a share of the growth to a percentage of the whole cycle, which includes the wait.
  // With a delay of 1000 ms the cycle lasts 4000 ms, so the growth starts at 25%, and its 0.3 mark
  // is at 1900 / 4000, rounded to 48%.
  const percentAt = (share: number) =>
    `${Math.round((100 * (delayMs + share * SPREAD_MS)) / (delayMs + SPREAD_MS))}%`;
  // Used for two frames, so the ring stands still between them while it waits. Without a delay
  // both have the key '0%' and become one frame.
  const start = { opacity: 0.35, transform: 'scale(0.6)' };
  return defineMotion({
    frames: {
      '0%': start,
      [percentAt(0)]: start,
      // Imitates `ease-out` for the whole growth, which is half-way after three tenths of the time.
      [percentAt(0.3)]: { opacity: 0.1, transform: 'scale(1)', animationTimingFunction: 'ease-out' },
      '100%': { opacity: 0, transform: 'scale(1.4)' },
    },
    animationDuration: `${delayMs + SPREAD_MS}ms`,
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  });
}

/**
 * The last frame must look like the first, or each repeat would start with a jump. A full turn
 * does, in either direction.
 */
const turning = (degrees: number, ms: number) =>
  defineMotion({
    frames: { from: { transform: 'rotate(0deg)' }, to: { transform: `rotate(${degrees}deg)` } },
    animationDuration: `${ms}ms`,
    animationTimingFunction: 'linear',
    animationIterationCount: 'infinite',
  });

/**
 * The delays of 0, 1000 and 2000 ms give cycles of 3, 4 and 5 seconds, so the rings are back in
 * their first arrangement after 60 seconds. `strength` is also the React key, so it must differ
 * between rings.
 */
const PULSES = [0.2, 0.15, 0.1].map((strength, index) => ({ strength, motion: spreading(index * 1000) }));

/**
 * A dash and its gap are together as long as the radius, so both rings show about six dashes
 * despite their different sizes.
 */
const ORBITS = [
  { radius: 72, strength: 0.15, motion: turning(360, 12_000) },
  { radius: 56, strength: 0.1, motion: turning(-360, 8000) },
];

/**
 * `alternate` plays every second run backwards, so the disc shrinks smoothly instead of jumping
 * back from 1.06 to 1.
 */
const breathing = defineMotion({
  frames: { from: { transform: 'scale(1)' }, to: { transform: 'scale(1.06)' } },
  animationDuration: '2400ms',
  animationTimingFunction: 'ease-in-out',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
});

/** The app's logo in moving rings. */
export function ProcessingEmblem() {
  const { primary } = useTheme().colors;
  const isCalm = useReduceMotion();
  // The circle finds its gradient by this id. In a browser, ids are shared by the whole page, so
  // each emblem needs its own.
  const glow = useId();

  return (
    <View aria-hidden style={styles.emblem}>
      {PULSES.map(({ strength, motion }) => (
        <MotionView
          key={strength}
          motion={isCalm ? null : motion}
          style={[styles.pulse, { borderColor: withAlpha(primary, strength) }]}
        />
      ))}
      {ORBITS.map(({ radius, strength, motion }) => (
        <MotionView key={radius} motion={isCalm ? null : motion} style={styles.layer}>
          <Svg width={2 * radius} height={2 * radius}>
            <Circle
              cx={radius}
              cy={radius}
              r={radius - 1}
              fill="none"
              stroke={withAlpha(primary, strength)}
              strokeDasharray={[0.3 * radius, 0.7 * radius]}
              strokeLinecap="round"
            />
          </Svg>
        </MotionView>
      ))}
      <Svg width={SIZE} height={SIZE} style={styles.layer}>
        <Defs>
          <RadialGradient id={glow}>
            <Stop offset="0" stopColor={primary} stopOpacity={0.2} />
            <Stop offset="1" stopColor={primary} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={SIZE / 2} cy={SIZE / 2} r={SIZE / 2} fill={`url(#${glow})`} />
      </Svg>
      <MotionView
        motion={isCalm ? null : breathing}
        style={[styles.badge, { backgroundColor: withAlpha(primary, 0.12) }]}
      >
        <LogoIcon size={36} color={primary} />
      </MotionView>
    </View>
  );
}

/**
 * The absolute layers have no offsets, so the emblem's `alignItems` and `justifyContent` centre
 * them on top of each other.
 */
const styles = StyleSheet.create({
  emblem: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  layer: { position: 'absolute' },
  pulse: { position: 'absolute', width: SIZE, height: SIZE, borderRadius: SIZE / 2, borderWidth: 1 },
  badge: { width: 80, height: 80, alignItems: 'center', justifyContent: 'center', borderRadius: 40 },
});
