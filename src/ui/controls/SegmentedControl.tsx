/*
 * Draws one button per option and marks the one whose value equals `value`. The control keeps no
 * selection of its own: a press goes out through `onChange`, and the mark moves once the owner
 * passes the new value back. Without `slides`, the selected button has its own fill. With it, the
 * buttons stay transparent and `Highlight`, rendered before them and so behind them, slides to the
 * selected index, which relies on segments of equal width.
 */
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { hasNativeDriver } from '@/services/device/screen/nativeDriver';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { useReduceMotion } from '../motion/useReduceMotion';
import { Button, type ButtonProps } from './Button';

export type Segment<Value> = { value: Value } & Pick<
  ButtonProps,
  'label' | 'icon' | 'trailingIcon' | 'accessibilityLabel' | 'accessibilityHint' | 'disabled'
>;

type SegmentedControlProps<Value> = {
  /** The group's name for screen readers. */
  label: string;
  /**
   * Values must be unique, because they are also the React keys of the buttons.
   */
  options: readonly Segment<Value>[];
  value: Value | null | undefined;
  onChange: (value: Value) => void;
  /** Calls `onChange` for the selected segment too. */
  allowsReselection?: boolean;
  /** "tabs" if the choice changes what is shown below. */
  kind?: 'choice' | 'tabs';
  /** Places the segments below each other, for large text. */
  stacked?: boolean;
  /** Moves the highlight to the new segment. Doesn't work with `stacked`. */
  slides?: boolean;
  /**
   * Turns off the whole group. An option's own `disabled` still counts when this is false.
   */
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  /**
   * The result overrides the option's props and the defaults, but not `selected`, `disabled` or
   * `onPress`, which are set after it. Its `style` is added to the segment's style instead of
   * replacing it.
   */
  segmentProps?: (isSelected: boolean, value: Value) => Partial<ButtonProps>;
};

/** A few short choices next to each other, of which one is selected. */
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
      {props.slides && (
        <Highlight
          selectedIndex={options.findIndex(({ value }) => value === chosen)}
          count={options.length}
        />
      )}
      {options.map(({ value, ...option }) => {
        const isSelected = value === chosen;
        // A press on the selected segment gives no haptic feedback and no `onChange`, unless
        // reselection is allowed.
        const isChange = !isSelected || props.allowsReselection;
        const extraProps = segmentProps?.(isSelected, value);
        return (
          <Button
            key={value}
            role={kind === 'tabs' ? 'tab' : 'radio'}
            size="small"
            fill={isSelected && !props.slides ? 'accentSoft' : 'transparent'}
            color={isSelected ? 'foreground' : 'mutedForeground'}
            weight={isSelected ? 'semiBold' : 'medium'}
            haptic={isChange ? 'selection' : undefined}
            {...option}
            {...extraProps}
            selected={isSelected}
            disabled={disabled || option.disabled}
            onPress={() => isChange && onChange(value)}
            style={[styles.segment, !stacked && styles.equalWidth, extraProps?.style]}
          />
        );
      })}
    </View>
  );
}

function Highlight({ selectedIndex, count }: { selectedIndex: number; count: number }) {
  const { colors } = useTheme();
  const { isRtl } = useReadingDirection();
  const reduceMotion = useReduceMotion();
  // Counted from the left, because `translateX` is physical: of three segments, the first is at 0
  // in a left-to-right language and at 2 in a right-to-left one.
  const indexFromLeft = isRtl ? count - 1 - selectedIndex : selectedIndex;
  const [position] = useState(() => new Animated.Value(indexFromLeft));
  // Stays 0 until the first layout, which keeps the highlight's width at 0 rather than showing it
  // at a wrong size.
  const [segmentStep, setSegmentStep] = useState(0);

  useEffect(() => {
    if (reduceMotion) position.setValue(indexFromLeft);
    else
      Animated.spring(position, {
        toValue: indexFromLeft,
        tension: 300,
        friction: 30,
        useNativeDriver: hasNativeDriver,
      }).start();
  }, [position, indexFromLeft, reduceMotion]);

  // The position is in segments, not points, so a new width moves the highlight without a new
  // animation. Values above 1 continue the same line. With an area of 298 points and three
  // segments, the step is (298 + 2) / 3 = 100, the highlight is 98 wide, and index 2 puts it at
  // 200.
  const translateX = position.interpolate({ inputRange: [0, 1], outputRange: [0, segmentStep] });
  return (
    <View
      style={styles.highlightArea}
      onLayout={({ nativeEvent }) => setSegmentStep((nativeEvent.layout.width + GAP) / count)}
    >
      <Animated.View
        style={[
          styles.highlight,
          {
            width: Math.max(0, segmentStep - GAP),
            backgroundColor: colors.accentSoft,
            transform: [{ translateX }],
          },
        ]}
      />
    </View>
  );
}

/**
 * Both the space between the buttons and a part of the highlight's step, so the two have to stay
 * equal.
 */
const GAP = 2;
const PADDING = 3;

const styles = StyleSheet.create({
  track: { gap: GAP, padding: PADDING, borderRadius: 13 },
  highlightArea: { ...StyleSheet.absoluteFill, margin: PADDING, pointerEvents: 'none' },
  highlight: { position: 'absolute', top: 0, bottom: 0, left: 0, borderRadius: 10 },
  segment: { minHeight: 38, paddingHorizontal: 8, borderRadius: 10 },
  equalWidth: { flex: 1 },
});
