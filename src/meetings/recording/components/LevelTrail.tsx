/*
 * Draws the recent microphone levels as a row of bars, with the newest at the end beside a thin
 * line. Each level goes from the store through `toScale` into one shared array, and each bar's
 * animated style reads its own entry from there.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import type { Store } from '@/services/createStore';
import { useTheme } from '@/theme/ThemeProvider';

const BARS = 64;
const MIN_SCALE = 0.035;
/**
 * How long a bar takes to reach its next height. A level that arrives sooner starts a new move
 * from wherever the bar is then.
 */
const SAMPLE_MS = 90;
const BAR_INDEXES = Array.from({ length: BARS }, (_, index) => index);
/**
 * Has one entry for each bar. `sample` drops the first entry and appends one, so the length stays
 * 64.
 */
const SILENT_TRAIL = BAR_INDEXES.map(() => MIN_SCALE);

/** Converts a level to the height of a bar. Speech is between -55 and -10 dB. */
function toScale(db: number) {
  // For example, -32.5 dB gives a loudness of 0.5 and a scale of about 0.57. `|| 0` turns NaN into
  // silence.
  const loudness = Math.min(Math.max((db + 55) / 45, 0), 1) || 0;
  return MIN_SCALE + loudness ** 0.85 * (1 - MIN_SCALE);
}

/** Shows the last levels of the microphone as bars. New levels don't cause a render. */
export function LevelTrail({ level, active }: { level: Store<number>; active: boolean }) {
  const { colors } = useTheme();
  const scales = useSharedValue(SILENT_TRAIL);

  useEffect(() => {
    // Without a subscription the bars keep their last heights, and a later start continues from
    // them.
    if (!active) return;
    // Read only once, because reading a shared value waits for the UI thread.
    let trail = scales.get();
    const sample = () => {
      trail = [...trail.slice(1), toScale(level.snapshot())];
      scales.set(trail);
    };
    sample();
    return level.subscribe(sample);
  }, [active, level, scales]);

  return (
    <View aria-hidden style={styles.trail}>
      {BAR_INDEXES.map((index) => (
        <Bar key={index} index={index} scales={scales} color={colors.primary} />
      ))}
      <View style={[styles.now, { backgroundColor: colors.primary }]} />
    </View>
  );
}

function Bar({ index, scales, color }: { index: number; scales: SharedValue<number[]>; color: string }) {
  const stretch = useAnimatedStyle(() => ({
    transform: [{ scaleY: withTiming(scales.get()[index] ?? MIN_SCALE, { duration: SAMPLE_MS }) }],
  }));
  // Older bars are fainter: the first has an opacity of 0.32, and the newest 0.32 + 0.68 = 1.
  const opacity = 0.32 + (index / (BARS - 1)) * 0.68;
  return <Animated.View style={[styles.bar, { backgroundColor: color, opacity }, stretch]} />;
}

const styles = StyleSheet.create({
  trail: {
    width: '100%',
    maxWidth: 380,
    height: 96,
    alignSelf: 'center',
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  bar: { width: 2.5, borderRadius: 1.25 },
  now: { width: 1.5, marginLeft: 3, borderRadius: 0.75 },
});
