import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';
import { type Color, resolveColor } from '@/ui/controls/typography';

type TagProps = { label: string; icon?: IconComponent; color?: Color; tint?: Color };

/** A word on a faint ground of its colour. Unlike a `Chip` it can't be pressed. */
export function Tag({ label, icon, color, tint = color }: TagProps) {
  const { colors } = useTheme();
  const backgroundColor = tint ? withAlpha(resolveColor(colors, tint), 0.14) : colors.muted;
  return (
    <View style={[styles.tag, { backgroundColor }]}>
      {icon ? <Icon source={icon} size={11} color={tint ?? 'mutedForeground'} /> : null}
      <Text
        size={11}
        weight="semiBold"
        color={color ?? 'mutedForeground'}
        numberOfLines={1}
        style={styles.label}
      >
        {label}
      </Text>
    </View>
  );
}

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
