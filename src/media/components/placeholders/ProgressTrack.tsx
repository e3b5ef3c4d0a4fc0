/*
 * Draws a thin bar that shows a percentage as a fill, or a moving segment if there is none. The
 * track clips its content, which lets the segment enter and leave at the ends. `Fill` is mounted
 * only once there is a number, so its first value starts from zero.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { defineMotion, MotionView } from '@/ui/motion/MotionView';

type ProgressTrackProps = {
  /** In percent, or null if unknown. */
  progress: number | null;
  trackColor: string;
  barColor: string;
  reduceMotion: boolean;
  /** Shows a shorter bar in a row, instead of one at a card's bottom. */
  inline?: boolean;
};

const SEGMENT_WIDTH = 40;
const FILLING = { duration: 300, easing: Easing.out(Easing.quad) };

/** While the progress is unknown, a short segment slides across the bar. */
export function ProgressTrack(props: ProgressTrackProps) {
  const { progress, trackColor, barColor, reduceMotion, inline = false } = props;
  // These two widths must match the end positions in `sliding`, or the segment would turn back too
  // early or run on unseen.
  const width = inline ? 72 : 112;
  return (
    <View style={[styles.track, { width, backgroundColor: trackColor }, !inline && styles.atBottom]}>
      {progress === null ? (
        <MotionView
          motion={reduceMotion ? null : sliding[inline ? 'inline' : 'atBottom']}
          style={[styles.segment, { backgroundColor: barColor }]}
        />
      ) : (
        <Fill width={(progress / 100) * width} color={barColor} reduceMotion={reduceMotion} />
      )}
    </View>
  );
}

/**
 * Takes its width in points: 25 % of the 112 wide track is 28. A new width is reached from the one
 * shown at that moment, or at once if motion is reduced.
 */
function Fill({ width, color, reduceMotion }: { width: number; color: string; reduceMotion: boolean }) {
  const shownWidth = useSharedValue(0);
  useEffect(() => {
    shownWidth.set(reduceMotion ? width : withTiming(width, FILLING));
  }, [shownWidth, width, reduceMotion]);
  const growing = useAnimatedStyle(() => ({ width: shownWidth.get() }));
  return <Animated.View style={[styles.fill, { backgroundColor: color }, growing]} />;
}

const styles = StyleSheet.create({
  track: { height: 3, borderRadius: 2, overflow: 'hidden' },
  atBottom: { position: 'absolute', bottom: 16, alignSelf: 'center' },
  segment: { width: SEGMENT_WIDTH, height: '100%', borderRadius: 2 },
  fill: { height: '100%', borderRadius: 2 },
});

/**
 * Starts one segment's width left of the track and ends at its right edge, so the segment is out
 * of sight when the loop starts over.
 */
const slideTo = (end: number) =>
  defineMotion({
    frames: {
      from: { transform: `translateX(${-SEGMENT_WIDTH}px)` },
      to: { transform: `translateX(${end}px)` },
    },
    animationDuration: '1200ms',
    animationTimingFunction: 'ease-in-out',
    animationIterationCount: 'infinite',
  });

const sliding = { inline: slideTo(72), atBottom: slideTo(112) };
