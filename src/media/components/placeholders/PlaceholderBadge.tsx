import Sparkles from 'lucide-react-native/icons/sparkles';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';

type PlaceholderBadgeProps = {
  icon: ComponentType<{ size?: number; color?: string }>;
  sparkleColor: string;
  reduceMotion: boolean;
};

export function PlaceholderBadge({ icon: Icon, sparkleColor, reduceMotion }: PlaceholderBadgeProps) {
  const { colors } = useTheme();
  return (
    <View style={[styles.badge, { backgroundColor: withAlpha(colors.primary, 0.12) }]}>
      <Icon size={21} color={colors.primary} />
      <Animated.View style={[styles.sparkle, reduceMotion ? styles.resting : styles.twinkling]}>
        <Sparkles size={14} color={sparkleColor} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { width: 44, height: 44, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  sparkle: { position: 'absolute', top: -5, right: -5 },
  resting: { opacity: 0.7 },
  twinkling: {
    animationName: { from: { opacity: 0.25 }, to: { opacity: 1 } },
    animationDuration: 900,
    animationTimingFunction: 'ease-in-out',
    animationDirection: 'alternate',
    animationIterationCount: 'infinite',
  },
});
