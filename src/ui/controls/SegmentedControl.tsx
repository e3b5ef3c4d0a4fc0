import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { Button, type ButtonProps } from './Button';

export type Segment<Value> = { value: Value } & Pick<
  ButtonProps,
  'label' | 'icon' | 'accessibilityLabel' | 'accessibilityHint' | 'disabled'
>;

type SegmentedControlProps<Value> = {
  /** What screen readers call the group. */
  label: string;
  options: readonly Segment<Value>[];
  value: Value | null | undefined;
  /** Not called for the segment that is chosen already, unless it `repeats`. */
  onChange: (value: Value) => void;
  /** For a choice that begins afresh when it is made again. */
  repeats?: boolean;
  /** "tabs" where the choice changes what is shown below it. */
  kind?: 'choice' | 'tabs';
  /** One under the other, for large text. */
  stacked?: boolean;
  disabled?: boolean;
  /** The track's. */
  style?: StyleProp<ViewStyle>;
  /** A segment's own sizes and colours, as a `Button` takes them. */
  segmentProps?: (isSelected: boolean, value: Value) => Partial<ButtonProps>;
};

/** A few short choices on one track, of which one holds. A new choice gives a selection tick. */
export function SegmentedControl<Value extends string | number>(props: SegmentedControlProps<Value>) {
  const { label, options, value: chosen, onChange, kind, stacked, disabled, style, segmentProps } = props;
  const { colors } = useTheme();
  const reading = useReadingDirection();

  return (
    <View
      role={kind === 'tabs' ? 'tablist' : 'radiogroup'}
      aria-label={label}
      style={[styles.track, !stacked && reading.row, { backgroundColor: colors.inputSurface }, style]}
    >
      {options.map(({ value, ...option }) => {
        const isSelected = value === chosen;
        const counts = !isSelected || props.repeats;
        const own = segmentProps?.(isSelected, value);
        return (
          <Button
            key={value}
            role={kind === 'tabs' ? 'tab' : 'radio'}
            size="small"
            fill={isSelected ? 'accentSoft' : 'transparent'}
            color={isSelected ? 'foreground' : 'mutedForeground'}
            weight={isSelected ? 'semiBold' : 'medium'}
            haptic={counts ? 'selection' : undefined}
            {...option}
            {...own}
            selected={isSelected}
            disabled={disabled || option.disabled}
            onPress={() => counts && onChange(value)}
            style={[styles.segment, !stacked && styles.shared, own?.style]}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  track: { gap: 2, padding: 3, borderRadius: 13 },
  segment: { minHeight: 38, paddingHorizontal: 8, borderRadius: 10 },
  shared: { flex: 1 },
});
