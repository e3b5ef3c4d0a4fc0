/*
 * Draws the boxes, headings, notes, buttons and fold-out rows that plan screens are built from,
 * and exports `layout`, the small styles used with them. Colours go in by name and are resolved
 * against the theme, through `useTint` or `resolveColor`. Where a component takes a `style`, it
 * comes after the defaults and wins, except in `PlanNote`.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button, type ButtonProps } from '@/ui/controls/Button';
import { Icon, type IconSource } from '@/ui/controls/Icon';
import { Pressable, type PressableProps } from '@/ui/controls/Pressable';
import { SecondaryText } from '@/ui/controls/SecondaryText';
import { SectionLabel } from '@/ui/controls/SectionLabel';
import type { TextProps } from '@/ui/controls/Text';
import { type Color, resolveColor } from '@/ui/controls/typography';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { Row } from '@/ui/Row';
import { useTint } from './planLook';

// Small components that all parts of a plan card share.

/** A small heading in capital letters. */
export const PlanEyebrow = ({ style, ...text }: TextProps) => (
  <SectionLabel size={10.5} {...text} style={[layout.eyebrow, style]} />
);

/** A spinner that is as small as the icons next to it. */
export function Spinner({ color }: { color: Color }) {
  // The indicator gets a resolved colour, so the name is looked up in the theme first.
  const { colors } = useTheme();
  return (
    <View style={styles.spinner}>
      <ActivityIndicator color={resolveColor(colors, color)} />
    </View>
  );
}

/** `fill` and `border` are the opacities of the background and the border. */
type Tinted = { tone?: Color; fill?: number; border?: number };

/** A box with a border. Without a `tone`, it has the card's own subtle colours. */
export function Panel({ tone, fill, border, style, ...view }: ViewProps & Tinted) {
  const tint = useTint();
  // `??` keeps an explicit 0, which makes the background or border fully transparent. A `tone`
  // colours both: "warning" alone gives a background of 0.06 and a border of 0.3.
  const colors = tone
    ? { backgroundColor: tint(tone, fill ?? 0.06), borderColor: tint(tone, border ?? 0.3) }
    : { backgroundColor: tint('foreground', fill ?? 0.03), borderColor: tint('border', border ?? 0.5) };
  return <View {...view} style={[styles.panel, colors, style]} />;
}

/**
 * The icon takes `iconColor`, else the colour of the text, else the muted one. `style` is set
 * after the spread, so one from the caller has no effect.
 */
export function PlanNote({ icon, iconColor, ...text }: TextProps & { icon: IconSource; iconColor?: Color }) {
  return (
    <Row gap={6} align="flex-start">
      <View style={styles.sign}>
        <Icon source={icon} size={13} color={iconColor ?? text.color ?? 'mutedForeground'} />
      </View>
      <SecondaryText {...text} style={layout.fill} />
    </Row>
  );
}

export const Caret = ({ isOpen }: { isOpen: boolean }) => (
  <Icon source={isOpen ? ChevronDown : ChevronRight} size={15} color="mutedForeground" />
);

/**
 * Holds no open state: the caller passes `expanded` and changes it in `onPress`. `haptic` stands
 * before the spread, so a caller can replace it.
 */
export function Disclosure({ style, ...pressable }: PressableProps & { expanded: boolean }) {
  const reading = useReadingDirection();
  return <Pressable haptic="selection" {...pressable} style={[styles.disclosure, reading.row, style]} />;
}

/** A small button whose background is a translucent version of its colour. */
export function TintButton({
  color = 'foreground',
  tintOpacity = 0.06,
  style,
  ...button
}: ButtonProps & { tintOpacity?: number }) {
  // The background follows from `color`, but a `fill` among the caller's props replaces it,
  // because they are spread after the defaults.
  const tint = useTint();
  return (
    <Button
      size="small"
      textSize={12}
      iconSize={13}
      weight="medium"
      color={color}
      fill={tint(color, tintOpacity)}
      {...button}
      style={[styles.button, style]}
    />
  );
}

/**
 * The title takes the width that is left, which pushes `trailing` to the end of the row. Callers
 * can pass `false` for `trailing` or a child, as React draws nothing for it.
 */
export function PlanSection({
  title,
  trailing,
  children,
}: PropsWithChildren<{ title: string; trailing?: ReactNode }>) {
  return (
    <View style={layout.stack}>
      <Row gap={8}>
        <PlanEyebrow style={layout.fill}>{title}</PlanEyebrow>
        {trailing}
      </Row>
      {children}
    </View>
  );
}

/**
 * `fill` takes up the free space, while `shrink` lets an item get narrower but doesn't stretch it.
 * React Native items don't shrink by default, so without it a long file name could push its
 * neighbours out of the row.
 */
export const layout = StyleSheet.create({
  fill: { flex: 1 },
  shrink: { flexShrink: 1 },
  wrap: { flexWrap: 'wrap' },
  start: { alignSelf: 'flex-start' },
  tight: { gap: 2 },
  stack: { gap: 6 },
  loose: { gap: 12 },
  eyebrow: { letterSpacing: 0.7, textTransform: 'uppercase' },
});

/**
 * A scale transform changes the drawing, but not the space it takes up in the layout. So the
 * spinner's box has a fixed size of 12 by 12. `sign` moves a note's icon down by 2, towards the
 * middle of the first line of text.
 */
const styles = StyleSheet.create({
  spinner: {
    width: 12,
    height: 12,
    alignItems: 'center',
    justifyContent: 'center',
    transform: [{ scale: 0.6 }],
  },
  panel: { gap: 6, padding: 10, borderRadius: 10, borderWidth: StyleSheet.hairlineWidth },
  sign: { paddingTop: 2 },
  disclosure: { minHeight: 28, alignItems: 'center', gap: 6 },
  button: { minHeight: 30, paddingHorizontal: 10, borderRadius: 9 },
});
