import CircleAlert from 'lucide-react-native/icons/circle-alert';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import { Pressable, StyleSheet, View } from 'react-native';
import { DynamicText } from '@/theme/DynamicText';
import { useTheme } from '@/theme/ThemeProvider';

type AudioPlayerFailedProps = { message: string; retryLabel: string; onRetry: () => void };

export function AudioPlayerFailed({ message, retryLabel, onRetry }: AudioPlayerFailedProps) {
  const { colors, fontFamily, fontScale } = useTheme();
  return (
    <View style={[styles.row, { backgroundColor: colors.card, borderColor: colors.border }]}>
      <CircleAlert size={18} color={colors.destructive} />
      <DynamicText
        numberOfLines={1}
        style={[
          styles.message,
          { color: colors.mutedForeground, fontFamily: fontFamily.regular, fontSize: 14 * fontScale },
        ]}
      >
        {message}
      </DynamicText>
      <Pressable
        role="button"
        aria-label={retryLabel}
        onPress={onRetry}
        style={({ pressed }) => [styles.retry, pressed && styles.pressed]}
      >
        <RotateCw size={18} color={colors.primary} />
      </Pressable>
    </View>
  );
}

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
  retry: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
