/*
 * Draws a small pill with a label and an optional icon. One colour is enough to style it: text,
 * icon, background and border all derive from `color` unless `tint` takes over all but the text.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Text, type TextProps } from '@/ui/controls/Text';
import { type Color, resolveColor } from '@/ui/controls/typography';

export type TagProps = {
  label: string;
  icon?: IconSource;
  color?: Color;
  /**
   * Defaults to `color`. With only a `tint`, the icon, background and border take it, but the text
   * stays `mutedForeground`.
   */
  tint?: Color;
  /** The opacity of the tint in the background. */
  fill?: number;
  outlined?: boolean;
  /** The text for screen readers, if the label has symbols: "✓ 3". */
  accessibilityLabel?: string;
  /**
   * Applied after the tag's own text props, so these can replace its size, weight or colour. The
   * style is merged instead.
   */
  labelProps?: TextProps;
  style?: StyleProp<ViewStyle>;
};

/** A short label on a faint background of its colour. Unlike a `Chip`, it can't be pressed. */
export function Tag(props: TagProps) {
  const { label, icon, color, tint = color, fill = 0.14, accessibilityLabel, labelProps, style } = props;
  const { colors } = useTheme();
  // `fill` counts only with a tint. A tag without colours gets the foreground at 0.08, whatever
  // `fill` says.
  const backgroundColor = tint
    ? withAlpha(resolveColor(colors, tint), fill)
    : withAlpha(colors.foreground, 0.08);
  const borderColor = tint ? withAlpha(resolveColor(colors, tint), 0.35) : colors.border;
  return (
    <View
      {...(accessibilityLabel && { accessible: true, role: 'img', 'aria-label': accessibilityLabel })}
      style={[styles.tag, { backgroundColor }, props.outlined && { borderWidth: 1, borderColor }, style]}
    >
      {icon ? <Icon source={icon} size={11} color={tint ?? 'mutedForeground'} /> : null}
      <Text
        size={11}
        weight="semiBold"
        color={color ?? 'mutedForeground'}
        numberOfLines={1}
        {...labelProps}
        style={[styles.label, labelProps?.style]}
      >
        {label}
      </Text>
    </View>
  );
}

/**
 * The radius exceeds half the height, which makes the ends round. `flexShrink` lets a long label
 * be cut off beside the icon instead of overflowing.
 */
const styles = StyleSheet.create({
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 999,
  },
  label: { flexShrink: 1 },
});
