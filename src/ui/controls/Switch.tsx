/*
 * `Switch` handles the press, the role and the name, and leaves the drawing to `SwitchTrack`,
 * which a larger control can also use alone. Neither stores whether it is on: a press reports the
 * opposite of `value`, and the thumb slides only when the owner passes the changed value.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { Pressable, type PressableProps } from './Pressable';
import { type Color, resolveColor } from './typography';

type TrackProps = { value: boolean; color?: Color };

/**
 * The omitted props are those that `Switch` sets itself. `onValueChange` takes the place of
 * `onPress`.
 */
type SwitchProps = TrackProps &
  Omit<PressableProps, 'children' | 'onPress' | 'selected' | 'accessibilityLabel'> & {
    /** The switch's name for screen readers. */
    label: string;
    onValueChange: (value: boolean) => void;
  };

/** A switch on its own. For a whole row that switches, use a `ListRow` with `toggle`. */
export function Switch({ value, onValueChange, label, color, style, ...pressable }: SwitchProps) {
  return (
    <Pressable
      feedback="none"
      {...pressable}
      role="switch"
      accessibilityLabel={label}
      selected={value}
      onPress={() => onValueChange(!value)}
      style={[styles.shape, style]}
    >
      <SwitchTrack value={value} color={color} />
    </Pressable>
  );
}

/**
 * The track's width less its padding and the thumb: 46 - 2 × 3 - 22 = 18. Change it together with
 * those sizes.
 */
const TRAVEL = 18;

/** Only draws a switch, for a larger control that acts as the switch. */
export function SwitchTrack({ value, color = 'primary' }: TrackProps) {
  const { colors } = useTheme();
  const reading = useReadingDirection();
  // Off is 0 in both reading directions. On is 18 points to the right, or to the left in a
  // right-to-left language.
  const offset = value ? (reading.isRtl ? -TRAVEL : TRAVEL) : 0;
  const [translateX] = useState(() => new Animated.Value(offset));
  const backgroundColor = value ? resolveColor(colors, color) : withAlpha(colors.mutedForeground, 0.4);

  // Stopping the old slide on a quick second change leaves the thumb where it is, and the next
  // slide starts from there.
  useEffect(() => {
    const slide = Animated.timing(translateX, {
      toValue: offset,
      duration: 140,
      useNativeDriver: hasNativeDriver,
    });
    slide.start();
    return slide.stop;
  }, [translateX, offset]);

  return (
    <View style={[styles.shape, styles.track, reading.row, { backgroundColor }]}>
      <Animated.View style={[styles.thumb, { transform: [{ translateX }] }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  shape: { width: 46, height: 28, borderRadius: 14 },
  track: { padding: 3 },
  thumb: { width: 22, height: 22, borderRadius: 11, backgroundColor: '#ffffff' },
});
