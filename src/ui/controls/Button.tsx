/*
 * Draws a label with optional icons inside a `Pressable`, which handles the presses, while this
 * code decides the looks. The variant supplies the colours and the size supplies the measures, and
 * a prop such as `fill` or `textSize` wins over both. `busy` is used twice: here it swaps in the
 * spinner, and in `Pressable` it blocks presses.
 */
import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { useReadingDirection } from '../hooks/useReadingDirection';
import { ActivityIndicator } from './ActivityIndicator';
import { Icon, type IconSource } from './Icon';
import { Pressable, type PressableProps } from './Pressable';
import { Text } from './Text';
import { type Color, type Face, resolveColor } from './typography';

/**
 * `satisfies` checks the colour names but keeps the exact keys, from which `ButtonProps` derives
 * the allowed variants. A new entry here is therefore accepted as a `variant` at once.
 */
const VARIANTS = {
  primary: { fill: 'primary', color: 'primaryForeground' },
  secondary: { fill: 'muted', color: 'foreground' },
  soft: { fill: 'accentSoft', color: 'primary' },
  destructive: { fill: 'destructive', color: 'destructiveForeground' },
  outline: { fill: 'transparent', color: 'foreground' },
  plain: { fill: 'transparent', color: 'primary' },
} satisfies Record<string, { fill: Color; color: Color }>;

/**
 * The boxes have a minimum height instead of a fixed one, so a label that wraps or is enlarged
 * makes the button taller instead of being cut off.
 */
const SIZES = {
  small: { text: 13, icon: 14, box: { minHeight: 34, paddingHorizontal: 14, paddingVertical: 4, gap: 6 } },
  medium: { text: 15, icon: 16, box: { minHeight: 44, paddingHorizontal: 18, paddingVertical: 10, gap: 8 } },
  large: { text: 16, icon: 18, box: { minHeight: 52, paddingHorizontal: 20, paddingVertical: 12, gap: 10 } },
};

export type ButtonProps = Omit<PressableProps, 'children'> & {
  label: string;
  variant?: keyof typeof VARIANTS;
  /** The height is at least 34, 44 or 52 points. */
  size?: keyof typeof SIZES;
  pill?: boolean;
  icon?: IconSource | null;
  trailingIcon?: IconSource | null;
  /** What the spinner replaces while the button is `busy`. */
  spinnerReplaces?: 'icon' | 'content';
  /** The following props override the variant and the size. `style` does the same for the box. */
  fill?: Color;
  color?: Color;
  iconSize?: number;
  iconColor?: Color;
  textSize?: number;
  weight?: Face;
  scaled?: boolean;
  numberOfLines?: number;
  textStyle?: StyleProp<TextStyle>;
};

export function Button(props: ButtonProps) {
  // The props are split in three steps, and what no step names ends up in `pressable`. A new prop
  // for the looks must be taken out here, or it is passed on to `Pressable`.
  const { label, variant = 'primary', size = 'medium', pill, spinnerReplaces = 'icon', ...looks } = props;
  const { icon, trailingIcon, fill, color, iconSize, iconColor, style, ...texts } = looks;
  const { textSize, weight = 'semiBold', scaled, numberOfLines, textStyle, ...pressable } = texts;
  const { colors } = useTheme();
  const reading = useReadingDirection();
  // Shared by the label, the icons and the spinner: a "soft" button without `color` shows them all
  // in `primary`. `iconColor` then changes the icons, but not the spinner.
  const contentColor = resolveColor(colors, color ?? VARIANTS[variant].color);
  const renderIcon = (source?: IconSource | null) =>
    source ? (
      <Icon source={source} size={iconSize ?? SIZES[size].icon} color={iconColor ?? contentColor} />
    ) : null;

  // `usesTypedText` and `feedback` stand before the spread, so a caller can replace them, as
  // `Chip` does. In the style list later entries win, so a `backgroundColor` in `style` beats
  // `fill`. The accessibility label keeps the button's name even when the spinner replaces the
  // whole content. With "icon", the spinner appears even if there was no icon, which adds to the
  // content's width.
  return (
    <Pressable
      usesTypedText
      feedback={styles.pressed}
      {...pressable}
      accessibilityLabel={props.accessibilityLabel ?? label}
      style={[
        styles.button,
        reading.row,
        SIZES[size].box,
        { backgroundColor: resolveColor(colors, fill ?? VARIANTS[variant].fill) },
        variant === 'outline' && { borderWidth: 1, borderColor: colors.border },
        pill && styles.pill,
        style,
      ]}
    >
      {props.busy ? <ActivityIndicator color={contentColor} /> : renderIcon(icon)}
      {props.busy && spinnerReplaces === 'content' ? null : (
        <>
          <Text
            size={textSize ?? SIZES[size].text}
            weight={weight}
            color={contentColor}
            scaled={scaled}
            numberOfLines={numberOfLines}
            style={[styles.label, textStyle]}
          >
            {label}
          </Text>
          {renderIcon(trailingIcon)}
        </>
      )}
    </Pressable>
  );
}

/**
 * `flexShrink` lets a long label give way to the icons instead of pushing them out of the box. The
 * pill's radius is far more than half the height, so the ends stay round however tall the button
 * gets.
 */
const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  pressed: { opacity: 0.75 },
  pill: { borderRadius: 999 },
  label: { flexShrink: 1, textAlign: 'center' },
});
