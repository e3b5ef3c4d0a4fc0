import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { centredColumn } from '@/ui/centredColumn';
import { useEarlyPressGuard } from '@/ui/hooks/useEarlyPressGuard';

/**
 * The rows that name blocked sites. They appear by themselves, so they ignore presses that were meant for the page.
 * `sites` changes with each new row.
 */
export function RowsAbovePage({ sites, children }: PropsWithChildren<{ sites: string }>) {
  const [acceptsPresses, restartDelay] = useEarlyPressGuard(undefined, sites);
  return (
    <View style={[centredColumn, styles.rows]} onStartShouldSetResponderCapture={restartDelay}>
      <View style={{ pointerEvents: acceptsPresses ? 'auto' : 'none' }}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({ rows: { paddingHorizontal: 16 } });
