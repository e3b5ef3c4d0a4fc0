import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsCompact } from '../hooks/useLargeText';
import { useReadingDirection } from '../hooks/useReadingDirection';

/** Whether a dialog's buttons are below each other. */
export const useCompactDialog = () => useIsCompact(1.25);

/** With `end`, the buttons are at the end of the row instead of filling it. */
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
