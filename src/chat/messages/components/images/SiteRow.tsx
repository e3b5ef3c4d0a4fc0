/*
 * Draws a row that can be pressed, with a globe, a name and an icon at the end. It keeps no state:
 * the caller chooses the icon and the role to match what a press does, such as a download icon
 * with `button` for loading media, or an external link icon with `link` for leaving the app.
 */
import Globe from 'lucide-react-native/icons/globe';
import { StyleSheet } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

type Props = { name: string; endIcon: IconComponent; role: 'link' | 'button'; onPress: () => void };

/** Names the website of an image that couldn't be loaded, or of media that only load after a press. */
export function SiteRow({ name, endIcon, role, onPress }: Props) {
  const { colors } = useTheme();
  return (
    <Pressable
      role={role}
      onPress={onPress}
      style={[styles.row, { backgroundColor: colors.muted, borderColor: colors.border }]}
    >
      <Globe size={16} color={colors.mutedForeground} />
      <Text size={14} weight="medium" color="mutedForeground" style={styles.text}>
        {name}
      </Text>
      <Icon source={endIcon} size={14} color="mutedForeground" />
    </Pressable>
  );
}

/**
 * The height is only a minimum because `name` may list several sites and wrap. The text takes the
 * free width, which keeps the last icon at the edge.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    marginVertical: 8,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
  },
  text: { flex: 1 },
});
