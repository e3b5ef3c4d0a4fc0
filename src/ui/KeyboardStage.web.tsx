import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * In browsers, `KeyboardWatch` makes room for the keyboard. So this needs no animation library, for which the first
 * screen would have to wait.
 */
export const KeyboardStage = ({ children }: PropsWithChildren<{ bottomInsetApplied?: boolean }>) => (
  <View style={styles.fill}>{children}</View>
);

const styles = StyleSheet.create({ fill: { flex: 1 } });
