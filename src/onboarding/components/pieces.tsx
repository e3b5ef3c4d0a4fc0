/*
 * Small building blocks for the onboarding pages: entrance animations, tinted tiles, and headings
 * with text. They hold no state and take their content from props, while colours come from the
 * theme. Both animated wrappers consult the reduced motion setting themselves, so pages don't need
 * to check it.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { type Color, resolveColor } from '@/ui/controls/typography';
import { useScreenName } from '@/ui/hooks/useScreenName';
import { chipEntering } from '@/ui/motion/entrances';
import { useReduceMotion } from '@/ui/motion/useReduceMotion';

// Parts that the pages ("phases") of the onboarding share.

/** `delay` is in milliseconds. */
export function AnimatedEntrance({ delay = 0, ...view }: ViewProps & { delay?: number }) {
  // The delay and the motion setting both go to `chipEntering`, which picks the animation. Other
  // props, such as `style` and `children`, pass through to the view.
  return <Animated.View {...view} entering={chipEntering(delay, useReduceMotion())} />;
}

/**
 * `ms` is how long the fade takes, not a delay. With reduced motion there is no entering
 * animation, and the content appears at once.
 */
export function FadingIn({ ms, ...view }: ViewProps & { ms: number }) {
  return <Animated.View {...view} entering={useReduceMotion() ? undefined : FadeIn.duration(ms)} />;
}

type TileProps = PropsWithChildren<{ size?: number; tint?: Color; round?: boolean }>;

/** A tinted shape with an icon on it. */
export function Tile({ size = 40, tint = 'primary', round, children }: TileProps) {
  const backgroundColor = withAlpha(resolveColor(useTheme().colors, tint), 0.12);
  // The corner radius grows with the size: a tile of 40 gets 12, and a round one gets 20, which
  // makes it a circle.
  const shape = { width: size, height: size, borderRadius: size * (round ? 0.5 : 0.3), backgroundColor };
  return (
    <View aria-hidden style={[styles.centred, shape]}>
      {children}
    </View>
  );
}

export const EmojiTile = ({ emoji }: { emoji: string }) => (
  <Tile>
    <Text size={20} scaled={false}>
      {emoji}
    </Text>
  </Tile>
);

type LabelProps = { title: string; detail?: string | null; detailColor?: Color; titleLines?: number };

/**
 * A missing, null or empty `detail` leaves out the second line altogether, and a long one is cut
 * after two lines. The title is limited only if `titleLines` is given. The view takes the free
 * width of its row.
 */
export const Label = ({ title, detail, detailColor = 'mutedForeground', titleLines }: LabelProps) => (
  <View style={styles.label}>
    <Text weight="semiBold" align="start" numberOfLines={titleLines}>
      {title}
    </Text>
    {detail ? (
      <Text size={13} lineHeight={18} color={detailColor} align="start" numberOfLines={2}>
        {detail}
      </Text>
    ) : null}
  </View>
);

/** The top of a phase. Also names the screen for screen readers. */
export function Headline({ picture, title, body }: { picture: ReactNode; title: string; body: string }) {
  // Uses the same text as the visible heading, so the two can't differ.
  useScreenName(title);
  return (
    <View style={styles.headline}>
      {picture}
      <Text role="heading" size={26} lineHeight={36} weight="bold" align="center" style={styles.title}>
        {title}
      </Text>
      <Text lineHeight={22} color="mutedForeground" align="center">
        {body}
      </Text>
    </View>
  );
}

/**
 * Without a title it only spaces its children. Capitals come from the style, so pass the title in
 * normal case.
 */
export const PhaseSection = ({ title, children }: PropsWithChildren<{ title?: string }>) => (
  <View style={styles.section}>
    {title ? (
      <Text
        role="heading"
        size={12}
        weight="semiBold"
        color="mutedForeground"
        align="start"
        style={styles.capitals}
      >
        {title}
      </Text>
    ) : null}
    {children}
  </View>
);

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  label: { flex: 1, gap: 2 },
  headline: { alignItems: 'center', gap: 6, paddingHorizontal: 8 },
  title: { marginTop: 10 },
  section: { gap: 10 },
  capitals: { textTransform: 'uppercase', letterSpacing: 1.2 },
});
