import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '../controls/ActivityIndicator';
import { Pressable } from '../controls/Pressable';
import { Text } from '../controls/Text';
import { useReadingDirection } from '../hooks/useReadingDirection';

/** Whether a dialog's buttons stand one above the other: large text or a narrow window. */
export function useCompactDialog() {
  const { fontScale, systemFontScale } = useTheme();
  const { width } = useWindowDimensions();
  return systemFontScale * fontScale > 1.25 || width < 360;
}

/** `end` gathers them where the row ends instead of filling it. */
export function DialogButtons({ end = false, children }: PropsWithChildren<{ end?: boolean }>) {
  const reading = useReadingDirection();
  const isCompact = useCompactDialog();
  const row = [reading.row, end && styles.end];
  return <View style={[styles.buttons, isCompact ? styles.column : row]}>{children}</View>;
}

type DialogButtonProps = {
  label: string;
  color: string;
  fill?: string;
  disabled?: boolean;
  busy?: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
};

export function DialogButton(props: DialogButtonProps) {
  const { label, color, fill, disabled = false, busy = false, onPress, style } = props;
  return (
    <Pressable
      accessibilityLabel={label}
      busy={busy}
      disabled={disabled}
      onPress={onPress}
      disabledOpacity={1}
      style={[styles.button, { backgroundColor: fill }, style]}
    >
      {busy ? (
        <ActivityIndicator color={color} />
      ) : (
        <Text weight="semiBold" color={color} align="center">
          {label}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  buttons: { gap: 10 },
  end: { justifyContent: 'flex-end' },
  column: { flexDirection: 'column' },
  button: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 18,
    paddingVertical: 10,
    borderRadius: 12,
  },
});
