/*
 * Draws a row with an icon, a name, a line of details and an icon at the end, and calls back when
 * it is pressed. The caller chooses the texts and both icons, so the row knows nothing about what
 * it opens. While it is busy, it can't be pressed, and a spinner replaces the end icon.
 */
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Icon, type IconComponent } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';

type FileRowProps = {
  icon: IconComponent;
  name: string;
  /** What screen readers say, if not the name. */
  label?: string;
  /** Its kind, for example. */
  details: string;
  /** Tells what a press does. */
  endIcon: IconComponent;
  isUser?: boolean;
  /**
   * The row keeps its full opacity although it is disabled, because `disabledOpacity` is 1.
   */
  isBusy: boolean;
  onPress: () => void;
};

/**
 * Text and icons on the user's bubble colour are white in any theme.
 */
const WHITE = '#ffffff';

/** Something that a message has brought, and that a press opens. */
export function FileRow({
  name,
  label = name,
  details,
  isUser = false,
  isBusy,
  onPress,
  ...icons
}: FileRowProps) {
  // `icons` holds the props that aren't destructured above, which are `icon` and `endIcon`. A prop
  // that is added to the type has to be destructured as well, or it ends up in there unnoticed.
  const { colors } = useTheme();
  // Also tints the tile behind the icon, at an opacity of 0.14, so the tile suits both surfaces.
  const color = isUser ? WHITE : colors.foreground;
  const softColor = isUser ? WHITE : colors.mutedForeground;
  return (
    <Pressable
      accessibilityLabel={label}
      busy={isBusy}
      disabled={isBusy}
      onPress={onPress}
      disabledOpacity={1}
      style={[styles.row, { backgroundColor: isUser ? colors.userBubble : colors.muted }]}
    >
      <View style={[styles.icon, { backgroundColor: withAlpha(color, 0.14) }]}>
        <Icon source={icons.icon} size={18} color={color} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} size={14} weight="medium" color={color}>
          {name}
        </Text>
        <Text numberOfLines={1} size={12} color={softColor}>
          {details}
        </Text>
      </View>
      {isBusy ? (
        <ActivityIndicator color={softColor} />
      ) : (
        <Icon source={icons.endIcon} size={16} color={softColor} />
      )}
    </Pressable>
  );
}

/**
 * The fixed width makes rows with short and long names equally wide, and `maxWidth` lets them
 * shrink in a narrower parent.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    width: 280,
    maxWidth: '100%',
    paddingVertical: 8,
    paddingLeft: 8,
    paddingRight: 14,
    borderRadius: 14,
  },
  icon: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center', borderRadius: 10 },
  texts: { flex: 1, gap: 1 },
});
