/*
 * Shows a message in place of a player, with a button to try again. The caller supplies the texts
 * and the action.
 */
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';

type AudioPlayerFailedProps = { message: string; retryLabel: string; onRetry: () => void };

/**
 * The message takes the free width and is cut to one line, so a long one can't push the button out
 * of the row.
 */
export function AudioPlayerFailed({ message, retryLabel, onRetry }: AudioPlayerFailedProps) {
  const { colors } = useTheme();
  return (
    <View style={[styles.row, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <CircleAlert size={18} color={colors.destructive} />
      <Text numberOfLines={1} size={14} color="mutedForeground" style={styles.message}>
        {message}
      </Text>
      <IconButton
        icon={RotateCw}
        size={48}
        iconSize={18}
        color="primary"
        label={retryLabel}
        onPress={onRetry}
      />
    </View>
  );
}

/**
 * Needs no padding on the right: an icon of 18 centred in a button of 48 leaves 15 on each side.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingLeft: 14,
    borderRadius: 14,
    borderWidth: StyleSheet.hairlineWidth,
  },
  message: { flex: 1 },
});
