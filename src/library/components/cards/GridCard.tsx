/*
 * Supplies the frame and the title that grid cards share: a pressable surface in theme colours,
 * and a text with a fixed minimum height.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Pressable, type PressableProps } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

/**
 * The children arrive through the spread. `feedback` and `style` come after it, so a caller can't
 * override them.
 */
export function GridCard(card: PropsWithChildren<Omit<PressableProps, 'children'>>) {
  const { colors } = useTheme();
  return (
    <Pressable
      {...card}
      feedback={styles.pressed}
      style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}
    />
  );
}

type TitleProps = { size: number; weight: 'medium' | 'bold'; children: string };

/** A title that always takes up two lines, so that neighbouring cards have the same height. */
export function TwoLineTitle({ size, weight, children }: TitleProps) {
  const { fontScale, systemFontScale } = useTheme();
  const lineHeight = Math.round(size * 1.35);
  // The minimum height has to grow with both font scales, as the text does: size 14 gives a line
  // height of 19, so 38 at normal scale and 57 at 1.5.
  return (
    <Text
      size={size}
      lineHeight={lineHeight}
      weight={weight}
      align="start"
      numberOfLines={2}
      style={{ minHeight: 2 * lineHeight * fontScale * systemFontScale }}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 16, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
  pressed: { opacity: 0.85 },
});
