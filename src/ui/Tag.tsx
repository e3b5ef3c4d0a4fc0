import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Text } from '@/ui/controls/Text';
import { type Color, resolveColor } from '@/ui/controls/typography';

/** A word on a faint ground of its colour. Unlike a `Chip` it can't be pressed. */
export function Tag({ label, color, tint = color }: { label: string; color?: Color; tint?: Color }) {
  const { colors } = useTheme();
  const backgroundColor = tint ? withAlpha(resolveColor(colors, tint), 0.14) : colors.muted;
  return (
    <View style={[styles.tag, { backgroundColor }]}>
      <Text size={11} weight="semiBold" color={color ?? 'mutedForeground'} numberOfLines={1}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({ tag: { paddingHorizontal: 8, paddingVertical: 3, borderRadius: 999 } });
