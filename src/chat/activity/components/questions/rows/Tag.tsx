/*
 * Draws a small rounded label on the theme's soft accent colour, with an optional icon before the
 * text. It keeps no state, and without an icon the text is the only child, so the gap adds no
 * space.
 */
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Text } from '@/ui/controls/Text';

export function Tag({ label, icon }: { label: string; icon?: IconComponent }) {
  const { colors } = useTheme();
  return (
    <View style={[styles.tag, { backgroundColor: colors.accentSoft }]}>
      {icon && <Icon source={icon} size={11} color="primary" />}
      <Text size={11} lineHeight={16} weight="medium">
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
    paddingHorizontal: 7,
    paddingVertical: 1,
    borderRadius: 9,
  },
});
