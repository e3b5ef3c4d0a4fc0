import type { PropsWithChildren } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useTheme } from '@/theme/ThemeProvider';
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

const styles = StyleSheet.create({
  buttons: { gap: 10 },
  end: { justifyContent: 'flex-end' },
  column: { flexDirection: 'column' },
});
