/*
 * Draws a rounded tile with the caller's icon and, over its top right corner, a small sparkle that
 * pulses unless motion is reduced. The tile and the icon take the theme's primary colour; the
 * sparkle's colour comes from the caller.
 */
import Sparkles from 'lucide-react-native/icons/sparkles';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { MotionView } from '@/ui/motion/MotionView';
import { pulseOpacity } from '@/ui/motion/pulseOpacity';

type PlaceholderBadgeProps = {
  icon: ComponentType<{ size?: number; color?: string }>;
  sparkleColor: string;
  reduceMotion: boolean;
};

const twinkling = pulseOpacity(0.25, 1, 900);

/** An icon with a twinkling sparkle, shown while a song or a video is being generated. */
export function PlaceholderBadge({ icon: Icon, sparkleColor, reduceMotion }: PlaceholderBadgeProps) {
  const { colors } = useTheme();
  return (
    <View style={[styles.badge, { backgroundColor: withAlpha(colors.primary, 0.12) }]}>
      <Icon size={21} color={colors.primary} />
      <MotionView motion={reduceMotion ? null : twinkling} style={styles.sparkle}>
        <Sparkles size={14} color={sparkleColor} />
      </MotionView>
    </View>
  );
}

/**
 * The sparkle's own opacity of 0.7 applies when it has no motion. The badge must not clip its
 * content, or the part of the sparkle that sticks out by 5 points would be lost.
 */
const styles = StyleSheet.create({
  badge: { width: 44, height: 44, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  sparkle: { position: 'absolute', top: -5, right: -5, opacity: 0.7 },
});
