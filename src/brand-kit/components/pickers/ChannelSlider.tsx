/*
 * Draws a labelled slider from plain views and lays a `SeekSlider` over it to handle the input.
 * The position comes from `value` and goes back through `onChange`, both during a move and at its
 * end, so the parent must store it for the thumb to move. The only state here is the focus, which
 * changes the thumb's border.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Hint } from '@/brand-kit/components/fields';
import { SeekSlider } from '@/services/device/media/SeekSlider';
import { useTheme } from '@/theme/ThemeProvider';

/**
 * `value` runs from 0 to `max`, and `max` must be above 0 because it is a divisor.
 */
type Props = { label: string; value: number; max: number; onChange: (value: number) => void };

/** Changes one channel of a colour: its hue, saturation or brightness. */
export function ChannelSlider({ label, value, max, onChange }: Props) {
  const { colors } = useTheme();
  const [isFocused, setFocused] = useState(false);
  // A hue of 90 with a `max` of 360 gives 25, which places the thumb, sets the filled width and is
  // the value in words.
  const percent = (100 * value) / max;
  const filled = { width: `${percent}%`, backgroundColor: colors.primary } as const;
  const thumb = {
    left: `${percent}%`,
    backgroundColor: colors.primary,
    borderColor: isFocused ? colors.foreground : colors.card,
  } as const;
  return (
    <View>
      <Hint>{label}</Hint>
      <View style={styles.slider}>
        <View style={[styles.track, { backgroundColor: colors.border }]}>
          <View style={[styles.track, filled]} />
          <View style={[styles.thumb, thumb]} />
        </View>
        <SeekSlider
          label={label}
          value={value}
          max={max}
          keySteps={{ arrow: max / 100, page: max / 10 }}
          valueText={`${Math.round(percent)}%`}
          onMove={onChange}
          onEnd={onChange}
          onFocusChange={setFocused}
          style={StyleSheet.absoluteFill}
        />
      </View>
    </View>
  );
}

/**
 * The thumb is 22 high and the track 4, so a `top` of -9 centres it, and the left margin of -11
 * puts its middle on the percentage. `direction` keeps the low end on the left in right-to-left
 * languages too.
 */
const styles = StyleSheet.create({
  slider: { height: 44, justifyContent: 'center', paddingHorizontal: 10, direction: 'ltr' },
  track: { height: 4, borderRadius: 2 },
  thumb: {
    position: 'absolute',
    top: -9,
    width: 22,
    height: 22,
    marginLeft: -11,
    borderRadius: 11,
    borderWidth: 2,
  },
});
